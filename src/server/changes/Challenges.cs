using System.Data.Common;
using Microsoft.Extensions.Logging;
using Vell.Framework.Data;
using Vantrel.Online;
using Vell.Game.LiveEvents;
using Vell.Server.Players;
using Vell.Server.Rules;

namespace Vell.Server.Changes;

/// <summary>Counts the progress of players' challenges, and makes sure that each reward is claimed only once. The game only displays this progress.</summary>
static class Challenges
{
    const string TimesCompleted = nameof(TimedChallengeGroup.TimesCompleted), TargetCompletion = nameof(TimedChallengeGroup.TargetCompletion),
        RewardAccepted = nameof(TimedChallengeGroup.RewardAccepted);

    static readonly TimedChallengeGroup.Factory groups = new(new());

    /// <summary>
    /// Counts what the player has done, such as winning a battle, towards the current challenges. New progress is stored and added to the response. Errors
    /// are only logged, so that a player doesn't lose a win because it can't be counted.
    /// </summary>
    public static void AddProgress(Change change)
    {
        try
        {
            CountAll(change);
        }
        catch (Exception error) when (error is not (RefusedChangeException or DbException))
        {
            change.Logger.LogError(error, "Can't count the challenge progress of the player {Account}", change.Account);
        }
    }

    static void CountAll(Change change)
    {
        var events = ChallengeEvents.Of(change);
        if (events.Count == 0) return;
        foreach (var offer in change.Rules.Challenges.At(change.Now))
        {
            string type = offer.Type.ToString();
            var group = Restore(change, offer);
            // InformChallenge... only calculates the new progress, which is applied below. The first call finds out whether there is any;
            // with recreateEntireContainer, the result would always be true.
            if (!group.SubChallenges.Exists(challenge => challenge.InformChallengeAndReturnChangeContainer(events, out _, recreateEntireContainer: false))) continue;
            group.InformChallengeAndReturnChangeContainer(events, out var progress, recreateEntireContainer: true);
            group.ApplyDataContainer(progress);

            var item = group.CreateDataContainer();
            item.SetValue("type", type);
            item.SetValue("instanceID", offer.Id);
            change.Profile.Save(PlayerProfile.CustomItems, CustomItems.IdOf(item), item);
            var responseEntry = ProfileRequestItemHelper.CreateNewContainerInObjList("createdCustomItem", change.Response);
            responseEntry.SetValue("type", type);
            responseEntry.SetValue("instanceID", offer.Id);
            responseEntry.SetValue("createdItem", item);
        }
    }

    public static bool IsChallengeItem(IDataContainer entry) => Enum.IsDefined(typeof(ChallengeType), entry.RequireText("type"));

    /// <summary>
    /// Marks the rewards that the entry claims as accepted, and returns the custom item of the challenge group for the caller to save. Apart from claims,
    /// only whether the player has seen the group is taken from the game's data.
    /// </summary>
    public static MutableDataContainer ClaimRewards(Change change, IDataContainer entry)
    {
        string id = entry.RequireText("instanceID");
        var item = change.Profile.Find(PlayerProfile.CustomItems, CustomItems.IdOf(entry));
        if (item == null)
        {
            // Nothing is stored for the group yet, but a group without challenges is complete from the start.
            var offer = change.Rules.Challenges.At(change.Now).FirstOrDefault(offer => offer.Id == id && offer.Type.ToString() == entry.RequireText("type"))
                ?? throw RefusedChangeException.Illegal($"there is no challenge '{id}'");
            item = entry.CopyOnly("type", "instanceID");
            item.SetAllValuesFrom(Restore(change, offer).CreateDataContainer());
        }
        var changes = entry.GetDataContainerValue("set") ?? new MutableDataContainer();
        if (changes.GetBoolValue(nameof(TimedChallengeServiceKeys.GroupViewed))) item.SetValue(nameof(TimedChallengeServiceKeys.GroupViewed), true);
        if (changes.GetBoolValue(RewardAccepted)) Accept(item, id);
        foreach (string challengeId in changes.GetKeys())
        {
            if (changes.GetDataContainerValue(challengeId)?.GetBoolValue(RewardAccepted) != true) continue;
            Accept(item.GetMutableDataContainerValue(challengeId) ?? throw RefusedChangeException.Illegal($"there is no challenge '{challengeId}'"), challengeId);
        }
        return item;
    }

    static void Accept(IMutableDataContainer progress, string id)
    {
        if (progress.GetBoolValue(RewardAccepted)) throw RefusedChangeException.Illegal($"the reward of '{id}' was claimed before");
        if (progress.GetIntValue(TimesCompleted) < progress.GetIntValue(TargetCompletion)) throw RefusedChangeException.Illegal($"the challenge '{id}' isn't complete");
        progress.SetValue(RewardAccepted, true);
    }

    /// <summary>Null if the stored progress is from an earlier period, or from a later one because of a wrong clock.</summary>
    public static IDataContainer? FindCurrent(Change change, string id, DateTime? end = null) =>
        change.Profile.Find(PlayerProfile.CustomItems, id) is { } progress && ChallengeRotation.GetExpiry(progress) is var expiry
        && expiry > change.Now && expiry <= (end ?? expiry) ? progress : null;

    static TimedChallengeGroup Restore(Change change, ChallengeOffer offer) => groups.CreateFromTimedChallengeScriptable(
        offer.Challenge, offer.Id, offer.Expiry, offer.Type, FindCurrent(change, $"{offer.Type}-{offer.Id}", offer.Expiry));
}
