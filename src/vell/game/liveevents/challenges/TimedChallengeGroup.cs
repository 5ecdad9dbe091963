/*
 * Keeps the number of finished challenges in an offered group in step with the challenges
 * themselves. The factory builds the group from stored progress, adds a challenge for each
 * definition and then counts quietly; from then on, the completion event of a challenge triggers a
 * recount. Actions and claims only fill containers for the caller, and their effect on counts and
 * rewards arrives later through ApplyDataContainer. Two flags, for viewing and for completion,
 * remember what still has to be stored until the next InformChallengeAndReturnChangeContainer.
 */
using Kestra.Vantrel.Util;
using Vell.Framework.Data;

namespace Vell.Game.LiveEvents;

/// <summary>
/// Challenges that are offered together until <see cref="Expiry"/>, with a reward for having done all of them. Includes the player's progress, unlike
/// its definition, <see cref="TimedChallengeScriptable"/>.
/// </summary>
public sealed class TimedChallengeGroup : ITimedChallengeInfo
{
    readonly TimedChallengeScriptable challenge;
    readonly TimedChallengeServiceNotifyer? notifier;
    readonly RewardManager? rewardManager;
    /// <summary>
    /// True from the first viewing until the next inform call has written it to its changes.
    /// </summary>
    bool viewedChanged;

    TimedChallengeGroup(
        TimedChallengeScriptable challenge, string instanceID, DateTime expiry, ChallengeType subType, IDataContainer? storedProgress,
        TimedChallengeServiceNotifyer? notifier, RewardManager? rewardManager)
    {
        (this.challenge, this.notifier, this.rewardManager) = (challenge, notifier, rewardManager);
        (InstanceID, Expiry, SubType) = (instanceID, expiry, subType);
        RewardAccepted = new(storedProgress?.GetBoolValue(nameof(RewardAccepted)) == true);
        Viewed = storedProgress?.GetBoolValue(nameof(TimedChallengeServiceKeys.GroupViewed)) == true;
    }

    public int TargetCompletion => SubChallenges.Count;
    /// <summary>
    /// Recounted from the challenges; the constructor doesn't read the number in the stored
    /// progress.
    /// </summary>
    public DiscernibleStruct<int> TimesCompleted { get; } = new();
    public DiscernibleStruct<bool> RewardAccepted { get; }
    public DiscernibleStruct<bool> ChallengeCompleted { get; } = new();
    public string LocalizedId => "challenge_group_complete";
    public string TitleId => challenge.titleId;
    public WeakAssetReference Picture => challenge.picture;
    public string InstanceID { get; }
    public ChallengeType SubType { get; }
    public FixedRewardsScriptable? FixedReward => challenge.reward;
    public List<ITimedChallengeInfo> SubChallenges { get; } = [];

    /// <summary>Whether the player has seen the group.</summary>
    public bool Viewed { get; private set; }
    public DateTime Expiry { get; }

    /// <summary>Whether the number of completed challenges has changed since it was last stored.</summary>
    public bool CompletionUpdated { get; private set; }

    public void SetViewed()
    {
        // Only the step from unseen to seen has to be stored, so calling this again on a seen
        // group causes no new change.
        viewedChanged |= !Viewed;
        Viewed = true;
    }

    public void AddSubChallenge(ITimedChallengeInfo challengeInfo)
    {
        SubChallenges.Add(challengeInfo);
        // The challenge has already worked out its completion in its constructor, before this
        // handler existed, so whoever adds challenges has to call CalculateCompletion afterwards.
        challengeInfo.ChallengeCompleted.OnValueChanged += () => CalculateCompletion(notify: true);
    }

    /// <param name="notify">Whether to notify the player if all challenges are complete.</param>
    public void CalculateCompletion(bool notify)
    {
        int completed = CountSubChallengesCompleted();
        // A group without challenges is complete at once, as 0 >= 0.
        bool isComplete = completed >= SubChallenges.Count;
        // Or-ed, so that a later call with an unchanged count doesn't drop a change that is still
        // to be stored.
        CompletionUpdated |= completed != TimesCompleted.Current;
        // The count goes first, so that listeners to ChallengeCompleted find it up to date.
        TimesCompleted.UpdateValue(completed);
        if (isComplete && notify) notifier?.InformNotification(this);
        ChallengeCompleted.UpdateValue(isComplete);
    }

    public int CountSubChallengesCompleted() => SubChallenges.Count(static sub => sub.ChallengeCompleted.Current);

    public bool InformChallengeAndReturnChangeContainer(
        IReadOnlyList<ChallengeInformation> challengeInformations, out IMutableDataContainer changes, bool recreateEntireContainer)
    {
        changes = recreateEntireContainer ? CreateDataContainer() : new MutableDataContainer();
        if (viewedChanged) changes.SetValue(nameof(TimedChallengeServiceKeys.GroupViewed), Viewed);
        // This is the count before the given actions: with 2 of 3 done and an action that finishes
        // the third, it is still 2, because the challenges only return their changes.
        if (CompletionUpdated) changes.SetValue(nameof(TimesCompleted), TimesCompleted.Current);
        // The flags are cleared once written, so the caller must store the changes: a second call
        // repeats them only if the whole state is asked for.
        viewedChanged = CompletionUpdated = false;
        foreach (var sub in SubChallenges)
            if (sub.InformChallengeAndReturnChangeContainer(challengeInformations, out var change, recreateEntireContainer)) changes.SetValue(sub.InstanceID, change);
        return changes.GetKeys().Count > 0;
    }

    public void ClaimChallengeRewardAndReturnChangeContainer(PendingRewards pendingRewards, out IMutableDataContainer changes)
    {
        changes = new MutableDataContainer();
        // Only the mark is returned; the claiming code copies it into the group's item, next to
        // the values that are already there.
        changes.SetValue(nameof(RewardAccepted), true);
        pendingRewards.AddPendingRewards(rewardManager!.GetFixedRewards(FixedReward));
    }

    public void ApplyDataContainer(IDataContainer container)
    {
        if (container.TryGetBoolValue(nameof(RewardAccepted), out bool isAccepted)) RewardAccepted.UpdateValue(isAccepted);
        foreach (var sub in SubChallenges)
            if (container.TryGetDataContainerValue(sub.InstanceID, out var part)) sub.ApplyDataContainer(part);
        // Challenges that became complete have already caused a recount with a notification
        // through their handler, so this one stays quiet.
        CalculateCompletion(notify: false);
    }

    public IMutableDataContainer CreateDataContainer()
    {
        var container = new MutableDataContainer();
        container.SetValue(nameof(RewardAccepted), RewardAccepted.Current);
        container.SetValue(nameof(TimedChallengeServiceKeys.GroupViewed), Viewed);
        // ChallengeRotation.ReadDate reads this back by masking off the two kind bits that
        // ToBinary puts above the ticks.
        container.SetValue(nameof(Expiry), Expiry.ToBinary());
        container.SetValue(nameof(TargetCompletion), TargetCompletion);
        container.SetValue(nameof(TimesCompleted), TimesCompleted.Current);
        foreach (var sub in SubChallenges) container.SetValue(sub.InstanceID, sub.CreateDataContainer());
        return container;
    }

    /// <summary>Creates challenges from their definitions. The server only counts progress, so it passes neither a notifier nor a reward manager.</summary>
    public sealed class Factory(
        TimedChallengeIndividual.Factory individualFactory, [InjectOptional] TimedChallengeServiceNotifyer? notifier = null,
        [InjectOptional] RewardManager? rewardManager = null)
    {
        /// <param name="dataContainer">The stored progress. Null if there is none.</param>
        public TimedChallengeGroup CreateFromTimedChallengeScriptable(
            TimedChallengeScriptable timedChallengeScriptable, string instanceID, DateTime expiry, ChallengeType subType, IDataContainer? dataContainer)
        {
            var group = new TimedChallengeGroup(timedChallengeScriptable, instanceID, expiry, subType, dataContainer, notifier, rewardManager);
            foreach (var (position, challenge) in timedChallengeScriptable.individualChallenges.Index())
            {
                // The position keeps two uses of the same challenge apart, as in win_slot0 and
                // win_slot2. Moving a challenge within the list changes its id, so its stored
                // progress is no longer found.
                string id = $"{challenge.BaseID}_slot{position}";
                var sub = individualFactory.CreateFromIndividualChallenge(challenge, id, subType, dataContainer?.GetDataContainerValue(id));
                sub.TitleId = group.TitleId;
                group.AddSubChallenge(sub);
            }
            // Quiet, because completions read from storage would otherwise notify the player again
            // whenever the groups are rebuilt.
            group.CalculateCompletion(notify: false);
            return group;
        }
    }
}
