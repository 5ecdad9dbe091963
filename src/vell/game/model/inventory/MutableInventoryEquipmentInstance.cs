/*
 * Joins an owned weapon's observable state to its saved record. The constructor loads the record
 * and subscribes, so that changes of star tier, level and the new flag reach it, while EquipTo
 * writes the owner to both places directly. Export returns the record's own container, not a copy,
 * so later changes show up in it too.
 */
using Vell.Framework.Data;

namespace Vell.Game.Model;

/// <summary>An owned weapon. Its changes are written to its record.</summary>
public sealed class MutableInventoryEquipmentInstance : IInventoryEquipmentInstance, ISavedInstanceData
{
    readonly MutableEquipmentInstanceData instanceData;
    readonly MutableEquipmentProgress weaponProgress;
    readonly MutableInventoryItemInformation _itemInformation;
    readonly MutableEquipmentInformation _weaponInformation;

    public MutableInventoryEquipmentInstance(IEquipmentRepresentation representation, MutableEquipmentInstanceData data)
    {
        (Representation, instanceData) = (representation, data);
        // The weapon's record has no XP, so XP starts at 0 and has no handler that saves it.
        weaponProgress = new(data.StarTier, data.Level, xp: 0);
        weaponProgress.StarTier.OnValueChanged += () => data.StarTier = weaponProgress.StarTier.Current;
        weaponProgress.Level.OnValueChanged += () => data.Level = weaponProgress.Level.Current;
        _itemInformation = new(data.InstanceID, data.IsNew);
        // FlagAsOld on this class changes only the observable flag; this subscription carries the
        // change to the record.
        _itemInformation.IsNew.OnValueChanged += data.FlagAsOld;
        _weaponInformation = new(data.Owner ?? "");
    }

    public IEquipmentRepresentation Representation { get; }
    public IEquipmentProgress Progress => weaponProgress;
    public IInventoryItemInformation ItemInformation => _itemInformation;
    public IEquipmentInformation WeaponInformation => _weaponInformation;

    public void FlagAsOld() => _itemInformation.IsNew.UpdateValue(false);

    public void EquipTo(string characterInstanceID) => instanceData.Owner = _weaponInformation.Owner = characterInstanceID;

    /// <summary>
    /// An empty owner id is how both the record and the information say that nobody carries the
    /// weapon.
    /// </summary>
    public void Unequip() => EquipTo("");

    public IMutableDataContainer Export() => instanceData.Export();
}
