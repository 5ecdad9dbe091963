/*
 * Turns a selection of rewards into items of a profile request. FillRequest goes through the
 * chosen types, gathers their rewards in one PendingRewards and hands them to the reward requester
 * at the end. For each group, ClaimChallengeFromChallengeList lets TryBeginClaim check the group's
 * reward and those of its challenges, then writes the accepted marks to the group's progress item.
 * The groups themselves change only when the updated item comes back through UpdateChallengeList.
 */
using Vell.Framework.Data;
using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

// Claims rewards.
public sealed partial class TimedChallengeService
{
    /// <summary>Claims to which the server hasn't responded yet. Until then the challenges themselves still look unclaimed.</summary>
    readonly HashSet<string> claimsInFlight = [];

    /// <returns>False if there is nothing to claim; the request is then empty.</returns>
    public bool FillRequestForAllClaimableChallenges(GameProfileModificationRequest request) =>
        FillRequest(request, new() { ClaimAll = true }, ChallengeType.Daily, ChallengeType.Weekly, ChallengeType.Monthly, ChallengeType.Live);

    /// <inheritdoc cref="FillRequestForAllClaimableChallenges"/>
    public bool FillRequestForChallengeClaim(
        GameProfileModificationRequest request, TimedChallengeRewardsAcceptanceInfo challengeRewardsAcceptanceInfo, ChallengeType type) =>
        FillRequest(request, challengeRewardsAcceptanceInfo, type);

    public void ClaimChallengeFromChallengeList(
        PendingRewards pendingRewards, GameProfileModificationRequest request, TimedChallengeRewardsAcceptanceInfo challengeRewardsAcceptanceInfo,
        IEnumerable<TimedChallengeGroup> challengeList, GameTypedCustomItemInterface itemInterface)
    {
        foreach (var group in challengeList)
        {
            // Null if the group isn't selected. Past the next check that is possible only with
            // ClaimAll, so the conditions below test claimAll before they use the selection.
            var selection = challengeRewardsAcceptanceInfo.AcceptanceGroupInfos.GetValueOrDefault(group.InstanceID);
            bool claimAll = challengeRewardsAcceptanceInfo.ClaimAll;
            if (selection == null && !claimAll) continue;

            var progress = itemInterface.GetItem(group.InstanceID);
            // The first change of a group must store its whole state: without an expiry date it would count as expired and be removed at once.
            var changes = progress == null ? group.CreateDataContainer() : new MutableDataContainer();
            bool hasClaimed = false;
            // TryBeginClaim comes last because it marks the claim as running, which must not
            // happen to a reward that wasn't selected.
            if ((claimAll || selection!.AcceptGroup) && TryBeginClaim(request, group, challenge: group))
            {
                group.ClaimChallengeRewardAndReturnChangeContainer(pendingRewards, out var change);
                foreach (string key in change.GetKeys()) changes.SetValue(key, change.GetDataValue(key)!);
                hasClaimed = true;
            }
            foreach (var sub in group.SubChallenges)
            {
                if (!claimAll && !selection!.SubIDsToAccept.Contains(sub.InstanceID) || !TryBeginClaim(request, group, sub)) continue;
                sub.ClaimChallengeRewardAndReturnChangeContainer(pendingRewards, out var change);
                changes.SetValue(sub.InstanceID, change);
                hasClaimed = true;
            }
            // Also drops the full state prepared for a group without an item, so a search that
            // finds nothing to claim creates no item.
            if (!hasClaimed) continue;
            if (progress != null) itemInterface.SetExistingItemParameters(request, progress, changes);
            else itemInterface.CreateNewItem(request, group.InstanceID, changes);
        }
    }

    bool FillRequest(GameProfileModificationRequest request, TimedChallengeRewardsAcceptanceInfo acceptanceInfo, params ReadOnlySpan<ChallengeType> types)
    {
        var pending = new PendingRewards();
        foreach (var type in types) ClaimChallengeFromChallengeList(pending, request, acceptanceInfo, groups[type], progressItems[type]);
        rewardRequester.FillRequestFromPendingReward(request, pending);
        // Judged by the items in the request itself, so pass one that has none yet.
        return request.Items.EnumerateAll().Any();
    }

    /// <summary>Returns false if the reward can't be claimed or is being claimed already.</summary>
    bool TryBeginClaim(GameProfileModificationRequest request, TimedChallengeGroup group, ITimedChallengeInfo challenge)
    {
        // Ids outlive the group objects, which a refresh replaces while a claim may still be open.
        // The group's id keeps equal challenge ids apart, as in a/win_slot0 and b/win_slot0; the
        // own reward of group a becomes a/a.
        string claimId = group.InstanceID + '/' + challenge.InstanceID;
        // The id is added only if the reward is claimable, and Add returns false if it is already
        // there.
        if (!IsClaimable(challenge) || !claimsInFlight.Add(claimId)) return false;
        // Frees the id however the request ends, so that a failed claim can be tried again.
        request.ResponsePromise.Always(() => claimsInFlight.Remove(claimId));
        return true;
    }
}
