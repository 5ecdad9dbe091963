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

    /// <summary>Adds all changed progress to the answer. Errors are only logged, so that a player doesn't lose a win because it can't be counted.</summary>
    public static void AddProgress(Change change)
    {
        try
        {
            CountAll(change);
        }
        catch (Exception error) when (error is not (RefusedChangeException or DbException))
        {
            change.Logger.LogError(error, "What {Account} has done doesn't count for challenges", change.Account);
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
            if (!group.SubChallenges.Exists(challenge => challenge.InformChallengeAndReturnChangeContainer(events, out _, recreateEntireContainer: false))) continue;
            group.InformChallengeAndReturnChangeContainer(events, out var progress, recreateEntireContainer: true);
            group.ApplyDataContainer(progress);

            var item = group.CreateDataContainer();
            item.SetValue("type", type);
            item.SetValue("instanceID", offer.Id);
            change.Profile.Save(PlayerProfile.CustomItems, CustomItems.IdOf(item), item);
            var answer = ProfileRequestItemHelper.CreateNewContainerInObjList("createdCustomItem", change.Response);
            answer.SetValue("type", type);
            answer.SetValue("instanceID", offer.Id);
            answer.SetValue("createdItem", item);
        }
    }

    public static bool IsChallengeItem(IDataContainer entry) => Enum.IsDefined(typeof(ChallengeType), entry.Text("type"));

    /// <summary>Accepts only two things from the game's data: rewards that are claimed, and whether the player has seen a group.</summary>
    public static MutableDataContainer Claim(Change change, IDataContainer entry)
    {
        string id = entry.Text("instanceID");
        var item = change.Profile.Find(PlayerProfile.CustomItems, CustomItems.IdOf(entry));
        if (item == null)
        {
            // Nothing is stored for the group yet, but a group without challenges is complete from the start.
            var offer = change.Rules.Challenges.At(change.Now).FirstOrDefault(offer => offer.Id == id && offer.Type.ToString() == entry.Text("type"))
                ?? throw RefusedChangeException.Illegal($"there is no challenge '{id}'");
            item = entry.Only("type", "instanceID");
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
        if (progress.GetBoolValue(RewardAccepted)) throw RefusedChangeException.Illegal($"the reward of '{id}' has been taken");
        if (progress.GetIntValue(TimesCompleted) < progress.GetIntValue(TargetCompletion)) throw RefusedChangeException.Illegal($"'{id}' is not complete");
        progress.SetValue(RewardAccepted, true);
    }

    /// <summary>Null if the stored progress is from an earlier period, or from a later one because of a wrong clock.</summary>
    public static IDataContainer? FindCurrent(Change change, string id, DateTime? end = null) =>
        change.Profile.Find(PlayerProfile.CustomItems, id) is { } progress && ChallengeRotation.GetExpiry(progress) is var expiry
        && expiry > change.Now && expiry <= (end ?? expiry) ? progress : null;

    static TimedChallengeGroup Restore(Change change, ChallengeOffer offer) => groups.CreateFromTimedChallengeScriptable(
        offer.Challenge, offer.Id, offer.Expiry, offer.Type, FindCurrent(change, $"{offer.Type}-{offer.Id}", offer.Expiry));
}
