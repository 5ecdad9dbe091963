using System.Data.Common;
using Microsoft.Extensions.Logging;
using Vell.Framework.Data;
using Vantrel.Online;
using Vell.Game.LiveEvents;
using Vell.Server.Players;
using Vell.Server.Rules;

namespace Vell.Server.Changes;

/// <summary>Counts what players do for their challenges, and lets them take each reward once. The game only shows what is counted here.</summary>
static class Challenges
{
    const string TimesCompleted = nameof(TimedChallengeGroup.TimesCompleted), TargetCompletion = nameof(TimedChallengeGroup.TargetCompletion),
        RewardAccepted = nameof(TimedChallengeGroup.RewardAccepted);

    static readonly TimedChallengeGroup.Factory groups = new(new());

    /// <summary>Answers with the progress that has changed. A deed that can't be counted is done all the same: nobody loses a win for it.</summary>
    public static void Count(Change change)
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
        var happened = ChallengeEvents.Of(change);
        if (happened.Count == 0) return;
        foreach (var offer in change.Rules.Challenges.At(change.Now))
        {
            string type = offer.Type.ToString();
            var group = Restore(change, offer);
            if (!group.SubChallenges.Exists(sub => sub.InformChallengeAndReturnChangeContainer(happened, out _, recreateEntireContainer: false))) continue;
            group.InformChallengeAndReturnChangeContainer(happened, out var progress, recreateEntireContainer: true);
            group.ApplyDataContainer(progress);

            var item = group.CreateDataContainer();
            item.SetValue("type", type);
            item.SetValue("instanceID", offer.Id);
            change.Profile.Save(PlayerProfile.CustomItems, CustomItems.IdOf(item), item);
            var answer = ProfileRequestItemHelper.CreateNewContainerInObjList("createdCustomItem", change.Answer);
            answer.SetValue("type", type);
            answer.SetValue("instanceID", offer.Id);
            answer.SetValue("createdItem", item);
        }
    }

    public static bool IsChallengeItem(IDataContainer entry) => Enum.IsDefined(typeof(ChallengeType), entry.Text("type"));

    /// <summary>Of what a game wants to store only the rewards count that it takes, and that it has seen a group.</summary>
    public static MutableDataContainer Claim(Change change, IDataContainer entry)
    {
        string id = entry.Text("instanceID");
        var item = change.Profile.Find(PlayerProfile.CustomItems, CustomItems.IdOf(entry));
        if (item == null)
        {
            // Nobody has to do anything for a group without challenges.
            var offer = change.Rules.Challenges.At(change.Now).FirstOrDefault(offer => offer.Id == id && offer.Type.ToString() == entry.Text("type"))
                ?? throw RefusedChangeException.Illegal($"there is no challenge '{id}'");
            item = entry.Only("type", "instanceID");
            item.SetAllValuesFrom(Restore(change, offer).CreateDataContainer());
        }
        var set = entry.GetDataContainerValue("set") ?? new MutableDataContainer();
        if (set.GetBoolValue(nameof(TimedChallengeServiceKeys.GroupViewed))) item.SetValue(nameof(TimedChallengeServiceKeys.GroupViewed), true);
        if (set.GetBoolValue(RewardAccepted)) Accept(item, id);
        foreach (string word in set.GetKeys())
        {
            if (set.GetDataContainerValue(word)?.GetBoolValue(RewardAccepted) != true) continue;
            Accept(item.GetMutableDataContainerValue(word) ?? throw RefusedChangeException.Illegal($"there is no challenge '{word}'"), word);
        }
        return item;
    }

    static void Accept(IMutableDataContainer progress, string id)
    {
        if (progress.GetBoolValue(RewardAccepted)) throw RefusedChangeException.Illegal($"the reward of '{id}' has been taken");
        if (progress.GetIntValue(TimesCompleted) < progress.GetIntValue(TargetCompletion)) throw RefusedChangeException.Illegal($"'{id}' is not complete");
        progress.SetValue(RewardAccepted, true);
    }

    /// <summary>Null for what was counted in an earlier period, or in a later one, by a wrong clock.</summary>
    public static IDataContainer? FindCurrent(Change change, string id, DateTime? end = null) =>
        change.Profile.Find(PlayerProfile.CustomItems, id) is { } stored && ChallengeRotation.GetExpiry(stored) is var expiry
        && expiry > change.Now && expiry <= (end ?? expiry) ? stored : null;

    static TimedChallengeGroup Restore(Change change, ChallengeOffer offer) => groups.CreateFromTimedChallengeScriptable(
        offer.Challenge, offer.Id, offer.Expiry, offer.Type, FindCurrent(change, $"{offer.Type}-{offer.Id}", offer.Expiry));
}
