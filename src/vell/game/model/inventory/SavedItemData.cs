using Vell.Framework.Data;

namespace Vell.Game.Model;

/// <summary>The common base of the records of owned aliens and weapons.</summary>
public abstract class SavedItemData(IMutableDataContainer mdc) : ISavedInstanceData
{
    public const string kInstanceID = "instanceID";
    public const string kBaseID = "baseID";
    public const string kOwnerID = "ownerID";
    public const string kIsNew = "isNew";
    public const string kLevel = "level";
    public const string kTier = "starTier";
    public const string kArchetypeID = "archetypeID";

    protected readonly IMutableDataContainer _mdc = mdc;

    /// <param name="archetypeID">Null for items that have no archetypes.</param>
    protected SavedItemData(string instanceID, string? archetypeID, string baseID, int level, int starTier, bool isNew) : this(new MutableDataContainer())
    {
        _mdc.SetValue(kInstanceID, instanceID);
        if (archetypeID != null) _mdc.SetValue(kArchetypeID, archetypeID);
        _mdc.SetValue(kBaseID, baseID);
        _mdc.SetValue(kIsNew, isNew);
        _mdc.SetValue(kLevel, level);
        _mdc.SetValue(kOwnerID, "");
        _mdc.SetValue(kTier, starTier);
    }

    public string? InstanceID => _mdc.GetStringValue(kInstanceID);
    public string? BaseID { get => _mdc.GetStringValue(kBaseID); set => _mdc.SetValue(kBaseID, value!); }

    /// <summary>The instance id of the hero who carries the item. Empty if nobody does.</summary>
    public string? Owner { get => _mdc.GetStringValue(kOwnerID); set => _mdc.SetValue(kOwnerID, value!); }
    public int Level { get => _mdc.GetIntValue(kLevel); set => _mdc.SetValue(kLevel, value); }
    public int StarTier { get => _mdc.GetIntValue(kTier); set => _mdc.SetValue(kTier, value); }

    public IMutableDataContainer Export() => _mdc;
}
