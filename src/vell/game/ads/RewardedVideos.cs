using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Services;

namespace Vell.Game.Ads;

/// <summary>Rewards for watching a video: the offer, the video, what it brings, and the wait for the next one.</summary>
public sealed class RewardedVideos(
    SequencePanelService sequencePanelService, RewardDescriptionService rewardDescriptionService, VellWaterfallAdManager adManager,
    AdTimerManager adTimerManager, ProfileInterface profileInterface, CollectedRewards.Factory collectedRewards)
{
    /// <param name="placement">Which videos may be shown.</param>
    /// <param name="reportedPlacement">Under which the reward is asked for.</param>
    public IEnumerator Watch(
        IPanel basePanel, IFixedRewards rewards, VideoAdCooldownType cooldown, string placement, string reportedPlacement, ProfileModificationReason reason)
    {
        var choice = sequencePanelService.RewardedVideoSequenceStandard(basePanel, rewardDescriptionService.GetPrimaryUIItemResource(rewards)!,
            rewardDescriptionService.SortRewards(rewards).FirstOrDefault() is Currency shown ? shown.Amount : 0);
        yield return choice.ToYieldInstruction();
        if (!choice.IsResolved()) yield break;

        var video = adManager.DisplayRewardedPlacement(placement, reason);
        yield return video.ToYieldInstruction();
        adManager.PreloadPlacement(placement);
        if (!video.IsResolved())
        {
            Snitch.Log($"The video at '{placement}' failed: {video.Error?.Message}");
            yield break;
        }
        var granted = profileInterface.ApplyReward(reason, new() { fixedReward = rewards }, reportedPlacement);
        // A frame later the request is stored: from then on the reward comes, even if the game is closed before the answer.
        yield return null;
        adTimerManager.ResetVideoAdRewardCooldown(cooldown);
        yield return granted.ToYieldInstruction();
        if (!granted.IsResolved()) yield break;
        yield return sequencePanelService.RewardSequence(collectedRewards.Create([granted.Result]), basePanel).ToYieldInstruction();
    }
}
