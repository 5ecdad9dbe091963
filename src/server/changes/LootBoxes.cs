using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>Loot boxes open after a while.</summary>
static class LootBoxes
{
    public static void StartUnlocking(Change change, string key)
    {
        string id = change.Asked.Text(key);
        var box = change.Get(PlayerProfile.LootBoxes, id);
        // A box that is put back into its slot does not begin again.
        string date = box.GetStringValue("startUnlockDate", DateTimeParser.UTCDateTimeToISO8601DateString(change.Now));
        box.SetValue("startUnlockDate", date);
        change.Profile.Save(PlayerProfile.LootBoxes, id, box);
        change.Profile.SaveSingle(PlayerProfile.EquippedLootBox, new(id));

        var answer = new MutableDataContainer();
        answer.SetValue("instanceID", id);
        answer.SetValue("unlockingDate", date);
        change.Answer.SetValue(key, answer);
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
}
