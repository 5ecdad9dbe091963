/*
 * Translates a modification into the events that can advance challenges. Of counts economy events
 * from the requested lists, adds a login if the visit item shows a new day, and adds a battle if
 * BattleRecord can restore one. The result is empty if nothing relevant happened.
 */
using Vell.Framework.Data;
using Vell.Game.LiveEvents;
using Vell.Game.Profile;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>What a modification tells of the player's deeds, in the words that challenges understand.</summary>
static class Happenings
{
    const string Visits = TimedChallengeServiceController.kTimeChallengeServiceMeta, LastVisit = TimedChallengeServiceController.kLastLoginDate;

    /// <summary>Has to be asked before the modification is applied.</summary>
    public static List<ChallengeInformation> Of(Change change)
    {
        var economy = new ChallengeEconomyInformation { ModificationReason = change.Reason };
        // The game counts the boxes that it opens, each by itself.
        Add(EconomyInformationEvent.LootOpened, Entries("setKeyValues").Count(static entry => entry.ContainsKey(VellKeyValueKeys.NumLootBoxesOpened)));
        Add(EconomyInformationEvent.TorkLevelUp, Entries("levelUpAliens").Count);
        Add(EconomyInformationEvent.AddLootBox, Entries("addedLootBoxes").Count);

        List<ChallengeInformation> all = [];
        if (economy.HasInfo) all.Add(economy);
        // However many visit entries there are, they yield a single login.
        if (Entries("createdCustomItem").Exists(entry => entry.GetStringValue("type") == Visits && IsNewDay(change, entry)))
            all.Add(new ChallengeEventInformation(ChallengeEventName.Login, 1));
        if (new BattleRecord(change).Restore() is { } battle) all.Add(battle);
        return all;

        // A missing list counts as empty and thus adds no events.
        List<IDataContainer> Entries(string key) => change.Asked.GetDataContainerListValue(key) ?? [];
        void Add(EconomyInformationEvent happened, int times) => economy.EconomyInformationEvents.AddRange(Enumerable.Repeat(happened, times));
    }

    /// <summary>
    /// Compares the requested visit with the stored one, which applying the modification would
    /// overwrite.
    /// </summary>
    static bool IsNewDay(Change change, IDataContainer entry)
    {
        if (!entry.TryGetDataContainerValue("set", out var visit)) return false;
        var last = change.Profile.Find(PlayerProfile.CustomItems, CustomItems.IdOf(entry));
        // Only calendar days count: 23:50 and 00:10 on the next day are two visits, 08:00 and
        // 20:00 on one day are one. A first visit is new.
        return last == null || ChallengeRotation.ReadDate(visit, LastVisit).Date > ChallengeRotation.ReadDate(last, LastVisit).Date;
    }
}
