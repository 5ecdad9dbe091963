using Vell.Framework.Online;

namespace Vell.Game.Model;

/// <summary>A hero that the player owns.</summary>
public interface IInventoryCharacterInstance
{
    ICharacterRepresentation Representation { get; }
    ICharacterProgress Progress { get; }
    IInventoryItemInformation ItemInformation { get; }
    IReadOnlyList<IWeaponSlot> EquippedWeapons { get; }
    EnergySetting EnergySetting { get; }

    /// <summary>A weapon slot was set, maybe to what it held already.</summary>
    event Action CharacterWeaponChanged;
}
