using Vell.Framework.Data;
using Vell.Game.LiveEvents;
using Vell.Game.Profile;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>What a modification tells of the player's deeds, in the words that challenges understand.</summary>
static class ChallengeEvents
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
        if (Entries("createdCustomItem").Exists(IsVisit) && IsNewDay(change))
            all.Add(new ChallengeEventInformation(ChallengeEventName.Login, 1));
        if (new BattleRecord(change).Restore() is { } battle) all.Add(battle);
        return all;

        List<IDataContainer> Entries(string key) => change.RequestedChanges.GetDataContainerListValue(key) ?? [];
        void Add(EconomyInformationEvent happened, int times) => economy.EconomyInformationEvents.AddRange(Enumerable.Repeat(happened, times));
    }

    public static bool IsVisit(IDataContainer entry) => entry.GetStringValue("type") == Visits && entry.GetStringValue("instanceID") == Visits;

    /// <summary>A visit is when it arrives here, whatever the game says.</summary>
    public static void StampVisit(Change change, IMutableDataContainer visit) => visit.SetValue(LastVisit, change.Now.ToBinary());

    static bool IsNewDay(Change change)
    {
        var last = change.Profile.Find(PlayerProfile.CustomItems, $"{Visits}-{Visits}");
        return last == null || change.Now.Date != ChallengeRotation.ReadDate(last, LastVisit).Date;
    }
}
