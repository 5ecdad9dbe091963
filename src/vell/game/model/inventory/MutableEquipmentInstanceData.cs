using Vell.Framework.Data;

namespace Vell.Game.Model;

public interface IEquipmentInstanceData
{
    string? InstanceID { get; }
    string? BaseID { get; }
    string? Owner { get; }
    bool IsNew { get; }
    int Level { get; }
    int StarTier { get; }
    void FlagAsOld();
}

/// <summary>The record of an owned weapon.</summary>
public sealed class MutableEquipmentInstanceData(IMutableDataContainer mdc) : IEquipmentInstanceData, ISavedInstanceData
{
    public const string kInstanceID = "instanceID";
    public const string kBaseID = "baseID";
    public const string kOwnerID = "ownerID";
    public const string kIsNew = "isNew";
    public const string kLevel = "level";
    public const string kTier = "starTier";

    readonly IMutableDataContainer _mdc = mdc;

    public MutableEquipmentInstanceData(string instanceID, string baseID, int level, int starTier, bool isNew)
        : this(new MutableDataContainer())
    {
        _mdc.SetValue(kInstanceID, instanceID);
        _mdc.SetValue(kBaseID, baseID);
        _mdc.SetValue(kIsNew, isNew);
        _mdc.SetValue(kLevel, level);
        _mdc.SetValue(kOwnerID, "");
        _mdc.SetValue(kTier, starTier);
    }

    public string? InstanceID => _mdc.GetStringValue(kInstanceID);
    public string? BaseID => _mdc.GetStringValue(kBaseID);
    public string? Owner { get => _mdc.GetStringValue(kOwnerID); set => _mdc.SetValue(kOwnerID, value!); }
    public bool IsNew => _mdc.GetBoolValue(kIsNew);
    public int Level { get => _mdc.GetIntValue(kLevel); set => _mdc.SetValue(kLevel, value); }
    public int StarTier { get => _mdc.GetIntValue(kTier); set => _mdc.SetValue(kTier, value); }

    public void FlagAsOld() => _mdc.SetValue(kIsNew, false);

    public IMutableDataContainer Export() => _mdc;
}
