using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Services;

namespace Vell.Game.Ads;

/// <summary>Handles rewards for watching a video: the offer, the video, the reward, and the cooldown until the next one.</summary>
public sealed class RewardedVideos(
    SequencePanelService sequencePanelService, RewardDescriptionService rewardDescriptionService, VellWaterfallAdManager adManager,
    AdTimerManager adTimerManager, ProfileInterface profileInterface, CollectedRewards.Factory collectedRewards)
{
    /// <param name="placement">The placement whose videos may be shown.</param>
    /// <param name="reportedPlacement">The placement under which the reward is requested. The shop uses a single one for all its videos.</param>
    public IEnumerator Watch(
        IPanel basePanel, IFixedRewards rewards, VideoAdCooldownType cooldown, string placement, string reportedPlacement, ProfileModificationReason reason)
    {
        var decision = sequencePanelService.RewardedVideoSequenceStandard(basePanel, rewardDescriptionService.GetPrimaryUIItemResource(rewards)!,
            amount: rewardDescriptionService.SortRewards(rewards).FirstOrDefault() is Currency currency ? currency.Amount : 0);
        yield return decision.ToYieldInstruction();
        if (!decision.IsResolved()) yield break;

        var video = adManager.DisplayRewardedPlacement(placement, reason);
        yield return video.ToYieldInstruction();
        adManager.PreloadPlacement(placement);
        if (!video.IsResolved())
        {
            string caller = reason == ProfileModificationReason.Shop ? "ShopRewardedVideoButton" : "NavigableHomePanel";
            Snitch.Log($"{caller}: Video Failed: {video.Error?.Message} (placement '{placement}')");
            yield break;
        }
        var rewardRequest = profileInterface.ApplyReward(reason, new() { fixedReward = rewards }, reportedPlacement);
        // One frame later, the request has been saved. From then on the reward is certain, even if the game is closed before the server's response.
        yield return null;
        adTimerManager.ResetVideoAdRewardCooldown(cooldown);
        yield return rewardRequest.ToYieldInstruction();
        if (!rewardRequest.IsResolved()) yield break;
        yield return sequencePanelService.RewardSequence(collectedRewards.Create([rewardRequest.Result]), basePanel).ToYieldInstruction();
    }
}
