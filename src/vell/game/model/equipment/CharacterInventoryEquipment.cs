namespace Vell.Game.Model;

/// <summary>The weapon slots of an owned hero. Not used by the game.</summary>
public sealed class CharacterInventoryEquipment
{
    public List<WeaponSlot> WeaponSlots { get; set; } = [];
}
