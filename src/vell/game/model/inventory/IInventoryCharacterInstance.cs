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

    /// <summary>Raised when a weapon slot is set, even if its weapon stays the same.</summary>
    event Action CharacterWeaponChanged;
}
