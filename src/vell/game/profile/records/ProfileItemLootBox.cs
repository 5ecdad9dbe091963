using Vantrel.DateAndTime;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>An owned crystal (a loot box) in requests to the server and in its responses.</summary>
public class ProfileItemLootBox(string? baseID = null, string? instanceID = null, bool readyToOpen = false)
    : ProfileItemInventoryItem(baseID, instanceID)
{
    public bool ReadyToOpen { get; set; } = readyToOpen;
    public DateTime? StartUnlockDate { get; set; }
    public int TimerReducedBySeconds { get; set; }

    /// <summary>Returns false if a value is missing or unknown. The record must not be used then.</summary>
    public bool TryParseFrom(IDataContainer container)
    {
        if (!container.TryGetStringValue("baseID", out string? baseID)
            || !container.TryGetStringValue("instanceID", out string? instanceID)) return false;

        (BaseID, InstanceID) = (baseID, instanceID);
        ReadyToOpen = container.GetBoolValue("readyToOpen", ReadyToOpen);
        if (DateTimeParser.TryParseISO8601DateStringUTC(container.GetStringValue("startUnlockDate"), out var start)) StartUnlockDate = start;
        TimerReducedBySeconds = container.GetIntValue("timerReducedSeconds", TimerReducedBySeconds);
        return true;
    }

    public void WriteIntoDataContainer(IMutableDataContainer container)
    {
        container.SetValue("baseID", BaseID!);
        container.SetValue("instanceID", InstanceID!);
        container.SetValue("readyToOpen", ReadyToOpen);
    }
}
