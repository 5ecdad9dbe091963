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

    Routine? videoRoutine;

    /// <summary>Starts the video, despite its name.</summary>
    public void ViewedRewardVideo()
    {
        if (videoRoutine is not { IsRunning: true }) StartRoutine(ref videoRoutine, WatchVideo());
    }

    IEnumerator WatchVideo()
    {
        yield return rewardedVideos.Watch(
            this, constants.EconomyScriptable.HomePanelFixedRewardsScriptable!, Cooldown, placement: AdPlacement.HomeRewardVideo,
            reportedPlacement: AdPlacement.HomeRewardVideo, ProfileModificationReason.AdWatch);
        UpdateVideoButton();
    }

    void UpdateVideoButton() => rewardVideoButton.SetActive(tutorialTracker.IsIdle && adTimerManager.IsVideoRewardReady(Cooldown));
}
