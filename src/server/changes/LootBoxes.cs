using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>Crystals that unlock after a waiting time.</summary>
static class LootBoxes
{
    const string StartDateKey = "startUnlockDate";

    public static void StartUnlocking(Change change, string key)
    {
        string id = change.RequestedChanges.RequireText(key);
        var box = change.Get(PlayerProfile.LootBoxes, id);
        // A crystal that is put back into its slot keeps its original start date.
        string date = EnsureStartDate(box, change.Now);
        change.Profile.Save(PlayerProfile.LootBoxes, id, box);
        change.Profile.SaveSingle(PlayerProfile.EquippedLootBox, new(id));

        var response = new MutableDataContainer();
        response.SetValue("instanceID", id);
        response.SetValue("unlockingDate", date);
        change.Response.SetValue(key, response);
    }

    /// <summary>Corrects a start date in the future. It was set by a wrong clock, and the crystal might take years to unlock.</summary>
    public static void RepairStartTime(PlayerProfile profile, DateTime now)
    {
        if (profile.FindSingle(PlayerProfile.EquippedLootBox)?.AsString is not { } id || profile.Find(PlayerProfile.LootBoxes, id) is not { } box) return;
        string? oldDate = box.GetStringValue(StartDateKey);
        if (EnsureStartDate(box, now) != oldDate) profile.Save(PlayerProfile.LootBoxes, id, box);
    }

    public static void ReduceTimer(Change change, IMutableDataContainer entry)
    {
        string id = entry.RequireText("instanceID");
        var box = change.Get(PlayerProfile.LootBoxes, id);
        int total = change.AddChecked(box.GetIntValue("timerReducedSeconds"), entry.RequireNumber("deltaSeconds", least: 1));
        box.SetValue("timerReducedSeconds", total);
        change.Profile.Save(PlayerProfile.LootBoxes, id, box);
        entry.SetValue("totalSeconds", total);
    }

    static string EnsureStartDate(MutableDataContainer box, DateTime now)
    {
        if (DateTimeParser.TryParseISO8601DateStringUTC(box.GetStringValue(StartDateKey), out var date) && date <= now) return box.GetStringValue(StartDateKey)!;
        string startDate = DateTimeParser.UTCDateTimeToISO8601DateString(now);
        box.SetValue(StartDateKey, startDate);
        return startDate;
    }
}
