/*
 * Stores a crystal's state in a key-value container, which the properties read and write directly.
 * One constructor wraps an existing container unchanged; the other fills a new one for a crystal
 * just received. LootInstance listens for changes of the start time to rebuild its timer.
 */
using Vell.Framework.Data;

namespace Vell.Game.Model;

public interface ILootInstanceData
{
    string? InstanceID { get; }
    string? BaseID { get; }
    bool IsNew { get; }

    /// <summary>When the crystal's timer started, in seconds since 1970. -1 if it hasn't started.</summary>
    double EpochUTCStartTime { get; }
    void FlagAsOld();
    event Action<double> EpochUTCStartTimeChanged;
}

/// <summary>The record of an owned crystal (a loot box).</summary>
public sealed class LootInstanceData(IMutableDataContainer mdc) : ILootInstanceData, ISavedInstanceData
{
    public const string kInstanceID = "instanceID";
    public const string kBaseID = "baseID";
    public const string kIsNew = "isNew";
    public const string kEpochUTCStartTime = "epochUTCStartTime";
    public const double NotStarted = -1;

    readonly IMutableDataContainer _mdc = mdc;

    public LootInstanceData(string instanceID, string baseID) : this(new MutableDataContainer())
    {
        _mdc.SetValue(kInstanceID, instanceID);
        _mdc.SetValue(kBaseID, baseID);
        _mdc.SetValue(kIsNew, true);
        // LootInstance.StartUnlock accepts a start time only while this marker is stored.
        _mdc.SetValue(kEpochUTCStartTime, NotStarted);
    }

    public event Action<double> EpochUTCStartTimeChanged = _ => { };

    public string? InstanceID => _mdc.GetStringValue(kInstanceID);
    public string? BaseID => _mdc.GetStringValue(kBaseID);
    public bool IsNew => _mdc.GetBoolValue(kIsNew);

    public double EpochUTCStartTime
    {
        get => _mdc.GetDoubleValue(kEpochUTCStartTime);
        set
        {
            // The value is stored before the event is raised, so a handler that reads the record
            // sees the new start time.
            _mdc.SetValue(kEpochUTCStartTime, value);
            EpochUTCStartTimeChanged(value);
        }
    }

    public void FlagAsOld() => _mdc.SetValue(kIsNew, false);

    /// <summary>
    /// Returns the live container, so later changes to the crystal appear in it.
    /// </summary>
    public IMutableDataContainer Export() => _mdc;
}
