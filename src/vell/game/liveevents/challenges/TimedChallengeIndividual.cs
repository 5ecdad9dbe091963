/*
 * Holds the count of one challenge and derives from it, or from a claimed reward, whether the
 * challenge is complete. Informing and claiming leave the object as it is and put the new values
 * into a container; ApplyDataContainer later takes such values in, caps the count and checks
 * completion. CheckCompletion has to follow each change of count or claim, because its update of
 * ChallengeCompleted is what makes the group recount.
 */
using Kestra.Vantrel.Util;
using Vell.Framework.Data;

namespace Vell.Game.LiveEvents;

/// <summary>One challenge of a group, with the player's progress.</summary>
public sealed class TimedChallengeIndividual : ITimedChallengeInfo
{
    readonly IndividualChallenge challenge;
    readonly TimedChallengeServiceNotifyer? notifier;
    readonly RewardManager? rewardManager;

    TimedChallengeIndividual(
        IndividualChallenge challenge, string instanceId, ChallengeType subtype, IDataContainer? storedProgress, TimedChallengeServiceNotifyer? notifier,
        RewardManager? rewardManager)
    {
        (this.challenge, this.notifier, this.rewardManager) = (challenge, notifier, rewardManager);
        (InstanceID, Subtype) = (instanceId, subtype);
        // Without stored progress the challenge starts at 0. A stored count above the target is
        // cut down by the check at the end, which needs both values.
        TimesCompleted = new(storedProgress?.GetIntValue(nameof(TimesCompleted)) ?? 0);
        RewardAccepted = new(storedProgress?.GetBoolValue(nameof(RewardAccepted)) == true);
        CheckCompletion();
    }

    public int TargetCompletion => challenge.completionAmountRequired;
    public DiscernibleStruct<int> TimesCompleted { get; }
    public DiscernibleStruct<bool> RewardAccepted { get; }
    public DiscernibleStruct<bool> ChallengeCompleted { get; } = new();
    public string LocalizedId => challenge.LocalizedStringID;

    /// <summary>The title of the group.</summary>
    public string TitleId { get; internal set; } = "";
    public string InstanceID { get; }
    public ChallengeType Subtype { get; }
    public FixedRewardsScriptable? FixedReward => challenge.FixedReward;

    public bool InformChallengeAndReturnChangeContainer(
        IReadOnlyList<ChallengeInformation> challengeInformations, out IMutableDataContainer changes, bool recreateEntireContainer)
    {
        changes = CreateDataContainer();
        // A finished challenge counts no further; its unchanged state is to be stored only if the
        // whole state was asked for.
        if (RewardAccepted.Current || TimesCompleted.Current >= TargetCompletion) return recreateEntireContainer;
        int times = challengeInformations.Sum(challenge.ChallengeRequiments.TimesRequirementFulfilled);
        if (times < 1) return recreateEntireContainer;
        // The sum isn't capped here: at 4 of 5, an action worth 3 stores 7, which becomes 5 when
        // it is applied or loaded.
        changes.SetValue(nameof(TimesCompleted), TimesCompleted.Current + times);
        return true;
    }

    public void ClaimChallengeRewardAndReturnChangeContainer(PendingRewards pendingRewards, out IMutableDataContainer changes)
    {
        changes = CreateDataContainer();
        // Count and target go along with the mark, because the claiming code writes this container
        // as one value under the challenge's id.
        changes.SetValue(nameof(RewardAccepted), true);
        pendingRewards.AddPendingRewards(rewardManager!.GetFixedRewards(FixedReward));
    }

    public void ApplyDataContainer(IDataContainer container)
    {
        // Keys that are missing from the container leave their values as they are.
        if (container.TryGetIntValue(nameof(TimesCompleted), out int times)) SetCompletionAmount(times);
        if (container.TryGetBoolValue(nameof(RewardAccepted), out bool isAccepted)) RewardAccepted.UpdateValue(isAccepted);
        CheckCompletion();
    }

    public IMutableDataContainer CreateDataContainer()
    {
        var container = new MutableDataContainer();
        container.SetValue(nameof(TimesCompleted), TimesCompleted.Current);
        container.SetValue(nameof(TargetCompletion), TargetCompletion);
        container.SetValue(nameof(RewardAccepted), RewardAccepted.Current);
        return container;
    }

    /// <summary>Sets the count, and notifies the player if it has changed.</summary>
    public void SetCompletionAmount(int amount)
    {
        int before = TimesCompleted.Current;
        TimesCompleted.UpdateValue(Math.Min(amount, TargetCompletion));
        // Compared after the cap, so a stored 7 applied to a challenge at 5 of 5 leaves it at 5
        // and doesn't notify.
        if (TimesCompleted.Current != before) notifier?.InformNotification(this);
    }

    /// <summary>A challenge whose reward was claimed counts as complete, whatever its count is.</summary>
    public void CheckCompletion()
    {
        bool isComplete = RewardAccepted.Current || TimesCompleted.Current >= TargetCompletion;
        if (isComplete)
        {
            // Cuts a surplus or fills up a claimed challenge: one claimed with a stored 3 of 5
            // shows 5 of 5. The value is set directly instead of through SetCompletionAmount, so
            // this sends no notification.
            TimesCompleted.UpdateValue(TargetCompletion);
            Snitch.Log("Challenge Completed for ID: " + LocalizedId);
        }
        // Comes after the count, so that the group's handler and other listeners find the count
        // settled.
        ChallengeCompleted.UpdateValue(isComplete);
    }

    /// <inheritdoc cref="TimedChallengeGroup.Factory"/>
    public sealed class Factory([InjectOptional] TimedChallengeServiceNotifyer? notifier = null, [InjectOptional] RewardManager? rewardManager = null)
    {
        public TimedChallengeIndividual CreateFromIndividualChallenge(
            IndividualChallenge indChallenge, string instanceId, ChallengeType subtype, IDataContainer? dataContainer) =>
            new(indChallenge, instanceId, subtype, dataContainer, notifier, rewardManager);
    }
}
