using System.Collections;
using Vell.Game.Ads;
using Vell.Game.Profile;
using Vell.Game.Services;

namespace Vell.Game.Menu;

// The button for a video that brings a small reward. It appears when the cooldown since the last one is over.
public sealed partial class NavigableHomePanel
{
    const VideoAdCooldownType Cooldown = VideoAdCooldownType.HomePanelRewardCooldown;

    [Inject] readonly GameConstantsScriptable constants = null!;
    [Inject] readonly RewardedVideos rewardedVideos = null!;

    Routine? watching;

    public void ViewedRewardVideo()
    {
        if (watching is not { IsRunning: true }) StartRoutine(ref watching, WatchVideo());
    }

    IEnumerator WatchVideo()
    {
        yield return rewardedVideos.Watch(
            this, constants.EconomyScriptable.HomePanelFixedRewardsScriptable!, Cooldown, AdPlacement.HomeRewardVideo, AdPlacement.HomeRewardVideo,
            ProfileModificationReason.AdWatch);
        OfferVideo();
    }

    void OfferVideo() => rewardVideoButton.SetActive(tutorialTracker.IsIdle && adTimerManager.IsVideoRewardReady(Cooldown));
}
