/*
 * Represents a hero the player owns, with progress, energy and a fixed row of weapon slots. The
 * constructor decides which slots are usable; EquipWeapon then fills a slot and tells the
 * listeners.
 */
using Vell.Framework.Online;

namespace Vell.Game.Model;

public sealed class MutableInventoryCharacterInstance : IInventoryCharacterInstance
{
    public const int kEnergyMax = 100;
    /// <summary>
    /// MutableCharacterProgress cuts or pads its list of boost levels to this length.
    /// </summary>
    public const int kNumBoostSlots = 3;
    public const int kNumWeaponsLoadOut = 4;

    readonly MutableInventoryItemInformation _characterInformation;
    readonly WeaponSlot[] _equippedWeapons;

    public MutableInventoryCharacterInstance(
        ICharacterRepresentation representation, MutableCharacterProgress progress, MutableInventoryItemInformation itemInformation,
        EnergyAtTimestamp energy)
    {
        (Representation, CharacterProgress, _characterInformation, EnergyAtTimestamp) = (representation, progress, itemInformation, energy);
        // The number of usable slots depends on the star tier at this moment and never changes afterwards.
        int usableCount = Math.Max(1, progress.StarTier.Current - 1);
        // All four slots are created, and those past the usable count are marked disabled, so an
        // index keeps its meaning at any tier. Star tiers 1 and 2 give one usable slot, tier 3
        // gives two, and tier 5 or higher gives all four.
        _equippedWeapons = [.. Enumerable.Range(0, kNumWeaponsLoadOut).Select(index =>
            new WeaponSlot(index, itemInformation.InstanceID, index < usableCount ? EquipmentType.weapon : EquipmentType.disabled))];
    }

    public event Action CharacterWeaponChanged = () => { };

    public ICharacterRepresentation Representation { get; }
    public MutableCharacterProgress CharacterProgress { get; }
    public ICharacterProgress Progress => CharacterProgress;
    public IInventoryItemInformation ItemInformation => _characterInformation;
    public IReadOnlyList<IWeaponSlot> EquippedWeapons => _equippedWeapons;
    public EnergyAtTimestamp EnergyAtTimestamp { get; set; }
    /// <summary>
    /// Built anew on each read, so it reflects the latest EnergyAtTimestamp.
    /// </summary>
    public EnergySetting EnergySetting => new(EnergyAtTimestamp, kEnergyMax);

    public void FlagAsOld() => _characterInformation.IsNew.UpdateValue(false);

    public void EquipWeapon(string weaponInstanceID, int slotIndex)
    {
        // The index must be from 0 to 3; any other throws before the event is raised. The slot is
        // set first, so that handlers find the new weapon in it.
        _equippedWeapons[slotIndex].Set(weaponInstanceID);
        CharacterWeaponChanged();
    }
}
