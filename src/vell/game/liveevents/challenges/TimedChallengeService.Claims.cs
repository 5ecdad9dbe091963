using Vell.Framework.Data;
using Vell.Game.Profile;

namespace Vell.Game.LiveEvents;

// Taking the rewards.
public sealed partial class TimedChallengeService
{
    /// <summary>The challenges themselves know only when the server has answered.</summary>
    readonly HashSet<string> claimsInFlight = [];

    /// <returns>False when there is nothing to take; the request is then empty.</returns>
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
            var wanted = challengeRewardsAcceptanceInfo.AcceptanceGroupInfos.GetValueOrDefault(group.InstanceID);
            bool claimAll = challengeRewardsAcceptanceInfo.ClaimAll;
            if (wanted == null && !claimAll) continue;

            var progress = itemInterface.GetItem(group.InstanceID);
            // What is stored for the first time needs everything, its end above all: without one it would be forgotten at once.
            var changes = progress == null ? group.CreateDataContainer() : new MutableDataContainer();
            bool hasClaimed = false;
            if ((claimAll || wanted!.AcceptGroup) && TryBeginClaim(request, group, group))
            {
                group.ClaimChallengeRewardAndReturnChangeContainer(pendingRewards, out var change);
                foreach (string key in change.GetKeys()) changes.SetValue(key, change.GetDataValue(key)!);
                hasClaimed = true;
            }
            foreach (var sub in group.SubChallenges)
            {
                if (!claimAll && !wanted!.SubIDsToAccept.Contains(sub.InstanceID) || !TryBeginClaim(request, group, sub)) continue;
                sub.ClaimChallengeRewardAndReturnChangeContainer(pendingRewards, out var change);
                changes.SetValue(sub.InstanceID, change);
                hasClaimed = true;
            }
            if (!hasClaimed) continue;
            if (progress != null) itemInterface.SetExistingItemParameters(request, progress, changes);
            else itemInterface.CreateNewItem(request, group.InstanceID, changes);
        }
    }

    bool FillRequest(GameProfileModificationRequest request, TimedChallengeRewardsAcceptanceInfo accepted, params ReadOnlySpan<ChallengeType> types)
    {
        var pending = new PendingRewards();
        foreach (var type in types) ClaimChallengeFromChallengeList(pending, request, accepted, groups[type], progressItems[type]);
        rewardRequester.FillRequestFromPendingReward(request, pending);
        return request.Items.EnumerateAll().Any();
    }

    /// <summary>False for what can't be claimed or is being claimed already.</summary>
    bool TryBeginClaim(GameProfileModificationRequest request, TimedChallengeGroup group, ITimedChallengeInfo claimed)
    {
        string claim = group.InstanceID + '/' + claimed.InstanceID;
        if (!IsClaimable(claimed) || !claimsInFlight.Add(claim)) return false;
        request.ResponsePromise.Always(() => claimsInFlight.Remove(claim));
        return true;
    }
}
