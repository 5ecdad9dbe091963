namespace Vell.Game.Model;

public interface IWeaponSlot : IItemSlot
{
    /// <summary>The instance id of the hero that the slot belongs to.</summary>
    string Owner { get; }
    EquipmentType WeaponType { get; }
}

/// <summary>A slot for a piece of equipment of a hero.</summary>
public sealed class WeaponSlot(int index, string owner, EquipmentType weaponType) : IWeaponSlot
{
    public string Owner => owner;
    public int SlotIndex => index;
    public string SlottedItem { get; private set; } = "";
    public EquipmentType WeaponType => weaponType;

    public event Action SlotChanged = () => { };

    public void Set(string instanceID)
    {
        SlottedItem = instanceID;
        SlotChanged();
    }
}
