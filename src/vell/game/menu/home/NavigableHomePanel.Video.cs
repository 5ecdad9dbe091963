using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Ads;
using Vell.Game.Profile;

namespace Vell.Game.Menu;

// A video now and then brings a small reward.
public sealed partial class NavigableHomePanel
{
    [Inject] readonly GameConstantsScriptable constants = null!;
    [Inject] readonly SequencePanelService sequencePanelService = null!;
    [Inject] readonly RewardDescriptionService rewardDescriptionService = null!;
    [Inject] readonly VellWaterfallAdManager _vellAdManager = null!;
    [Inject] readonly ProfileInterface profileInterface = null!;
    [Inject] readonly CollectedRewards.Factory rewardsFactory = null!;

    Routine? watching;

    public void ViewedRewardVideo()
    {
        if (watching is not { IsRunning: true }) StartRoutine(ref watching, WatchVideo());
    }

    IEnumerator WatchVideo()
    {
        var reward = constants.EconomyScriptable.HomePanelFixedRewardsScriptable!;
        var choice = sequencePanelService.RewardedVideoSequenceStandard(this, rewardDescriptionService.GetPrimaryUIItemResource(reward)!);
        yield return choice.ToYieldInstruction();
        if (!choice.IsResolved()) yield break;

        var video = _vellAdManager.DisplayRewardedPlacement(AdPlacement.HomeRewardVideo, ProfileModificationReason.AdWatch);
        yield return video.ToYieldInstruction();
        if (!video.IsResolved())
        {
            Snitch.Log("NavigableHomePanel: ViewedRewardVideo: Video Failed: " + video.Error?.Message);
            yield break;
        }
        var granted = profileInterface.ApplyReward(
            ProfileModificationReason.AdWatch, new() { fixedReward = reward, lotteryReward = new LotteryRewards() }, AdPlacement.HomeRewardVideo);
        yield return granted.ToYieldInstruction();
        if (!granted.IsResolved()) yield break;
        adTimerManager.ResetVideoAdRewardCooldown(VideoAdCooldownType.HomePanelRewardCooldown);
        rewardVideoButton.SetActive(false);
        yield return sequencePanelService.RewardSequence(rewardsFactory.Create([granted.Result]), this).ToYieldInstruction();
    }
}
