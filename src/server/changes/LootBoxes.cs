using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>Loot boxes open after a while.</summary>
static class LootBoxes
{
    const string Beginning = "startUnlockDate";

    public static void StartUnlocking(Change change, string key)
    {
        string id = change.Asked.Text(key);
        var box = change.Get(PlayerProfile.LootBoxes, id);
        // A box that is put back into its slot does not begin again.
        string date = Begin(box, change.Now);
        change.Profile.Save(PlayerProfile.LootBoxes, id, box);
        change.Profile.SaveSingle(PlayerProfile.EquippedLootBox, new(id));

        var answer = new MutableDataContainer();
        answer.SetValue("instanceID", id);
        answer.SetValue("unlockingDate", date);
        change.Answer.SetValue(key, answer);
    }

    /// <summary>A box that began with a wrong clock would perhaps wait for years.</summary>
    public static void MendBeginning(PlayerProfile profile, DateTime now)
    {
        if (profile.FindSingle(PlayerProfile.EquippedLootBox)?.AsString is not { } id || profile.Find(PlayerProfile.LootBoxes, id) is not { } box) return;
        string? before = box.GetStringValue(Beginning);
        if (Begin(box, now) != before) profile.Save(PlayerProfile.LootBoxes, id, box);
    }

    public static void ReduceTimer(Change change, IMutableDataContainer entry)
    {
        string id = entry.Text("instanceID");
        var box = change.Get(PlayerProfile.LootBoxes, id);
        int total = change.Sum(box.GetIntValue("timerReducedSeconds"), entry.Number("deltaSeconds", least: 1));
        box.SetValue("timerReducedSeconds", total);
        change.Profile.Save(PlayerProfile.LootBoxes, id, box);
        entry.SetValue("totalSeconds", total);
    }

    static string Begin(MutableDataContainer box, DateTime now)
    {
        if (DateTimeParser.TryParseISO8601DateStringUTC(box.GetStringValue(Beginning), out var date) && date <= now) return box.GetStringValue(Beginning)!;
        string begun = DateTimeParser.UTCDateTimeToISO8601DateString(now);
        box.SetValue(Beginning, begun);
        return begun;
    }
}
