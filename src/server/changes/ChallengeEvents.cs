using Vell.Framework.Data;
using Vell.Game.LiveEvents;
using Vell.Game.Profile;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>Translates a modification into the events that challenges count.</summary>
static class ChallengeEvents
{
    // The date of the player's last visit to the game is stored in a custom item, whose type and ID are both Visits. LastVisitDate is the date's key.
    const string Visits = TimedChallengeServiceController.kTimeChallengeServiceMeta, LastVisitDate = TimedChallengeServiceController.kLastLoginDate;

    /// <summary>Must be called before the modification is applied.</summary>
    public static List<ChallengeInformation> Of(Change change)
    {
        var economy = new ChallengeEconomyInformation { ModificationReason = change.Reason };
        // The game updates its counter separately for each crystal that is opened.
        Add(EconomyInformationEvent.LootOpened, Entries("setKeyValues").Count(static entry => entry.ContainsKey(VellKeyValueKeys.NumLootBoxesOpened)));
        Add(EconomyInformationEvent.TorkLevelUp, Entries("levelUpAliens").Count);
        Add(EconomyInformationEvent.AddLootBox, Entries("addedLootBoxes").Count);

        List<ChallengeInformation> events = [];
        if (economy.HasInfo) events.Add(economy);
        if (Entries("createdCustomItem").Exists(IsVisit) && IsNewDay(change))
            events.Add(new ChallengeEventInformation(ChallengeEventName.Login, 1));
        if (new BattleRecord(change).Restore() is { } battle) events.Add(battle);
        return events;

        List<IDataContainer> Entries(string key) => change.RequestedChanges.GetDataContainerListValue(key) ?? [];
        void Add(EconomyInformationEvent economyEvent, int times) => economy.EconomyInformationEvents.AddRange(Enumerable.Repeat(economyEvent, times));
    }

    public static bool IsVisit(IDataContainer entry) => entry.GetStringValue("type") == Visits && entry.GetStringValue("instanceID") == Visits;

    /// <summary>Sets the date of a visit to the server's time, whatever date the game has sent.</summary>
    public static void StampVisit(Change change, IMutableDataContainer visit) => visit.SetValue(LastVisitDate, change.Now.ToBinary());

    static bool IsNewDay(Change change)
    {
        var lastVisit = change.Profile.Find(PlayerProfile.CustomItems, $"{Visits}-{Visits}");
        return lastVisit == null || change.Now.Date != ChallengeRotation.ReadDate(lastVisit, LastVisitDate).Date;
    }
}
