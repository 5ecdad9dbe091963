/*
 * Joins an owned alien's observable state to its saved record. The constructor loads the values
 * from the record and then subscribes, so that later changes of star tier, level and XP are copied
 * back. The owner isn't observable, so EquipTo writes it to both places itself.
 */
using Vell.Framework.Data;

namespace Vell.Game.Model;

/// <summary>An owned alien. Changes to its progress are written to its record.</summary>
public sealed class MutableInventoryAlienInstance : IInventoryAlienInstance, ISavedInstanceData
{
    readonly MutableTorkInstanceData instanceData;
    readonly MutableInventoryItemInformation _itemInformation;
    readonly MutableAlienInformation _alienInformation;

    public MutableInventoryAlienInstance(IAlienRepresentation representation, MutableTorkInstanceData data)
    {
        (Representation, instanceData) = (representation, data);
        AlienProgress = new(data.StarTier, data.Level, data.XP, data.ArchetypeID);
        // The handlers read Current when they run, so the record gets the value after the change.
        // They are attached after the initial values are loaded, which therefore aren't written
        // back.
        AlienProgress.StarTier.OnValueChanged += () => data.StarTier = AlienProgress.StarTier.Current;
        AlienProgress.Level.OnValueChanged += () => data.Level = AlienProgress.Level.Current;
        AlienProgress.XP.OnValueChanged += () => data.XP = AlienProgress.XP.Current;
        _itemInformation = new(data.InstanceID, data.IsNew);
        _alienInformation = new(data.Owner ?? "");
    }

    public IAlienRepresentation Representation { get; }
    public MutableAlienProgress AlienProgress { get; }
    public IAlienProgress Progress => AlienProgress;
    public IInventoryItemInformation ItemInformation => _itemInformation;
    public IAlienInformation AlienInformation => _alienInformation;

    public void FlagAsOld() => _itemInformation.IsNew.UpdateValue(false);

    /// <summary>
    /// Both copies of the owner must stay equal: one is shown to the game, the other is exported.
    /// An empty id means no owner.
    /// </summary>
    public void EquipTo(string characterInstanceID) => instanceData.Owner = _alienInformation.Owner = characterInstanceID;

    public void Unequip() => EquipTo("");

    public IMutableDataContainer Export() => instanceData.Export();
}
