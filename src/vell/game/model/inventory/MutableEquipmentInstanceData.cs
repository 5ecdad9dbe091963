using Vell.Framework.Data;

namespace Vell.Game.Model;

public interface IEquipmentInstanceData
{
    string? InstanceID { get; }
    string? BaseID { get; }

    /// <summary>The instance id of the hero who carries the weapon. Empty if nobody does.</summary>
    string? Owner { get; }
    bool IsNew { get; }
    int Level { get; }
    int StarTier { get; }
    void FlagAsOld();
}

/// <summary>The record of an owned weapon.</summary>
public sealed class MutableEquipmentInstanceData : SavedItemData, IEquipmentInstanceData
{
    public MutableEquipmentInstanceData(IMutableDataContainer mdc) : base(mdc) { }

    public MutableEquipmentInstanceData(string instanceID, string baseID, int level, int starTier, bool isNew)
        : base(instanceID, archetypeID: null, baseID, level, starTier, isNew) { }

    public bool IsNew => _mdc.GetBoolValue(kIsNew);

    public void FlagAsOld() => _mdc.SetValue(kIsNew, false);
}
