using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.WaterfallAds;
using Vell.Game.Ads;
using Vell.Game.Profile;

namespace Vell.Game.Menu;

/// <summary>
/// Offers a video after a lost battle, and reports the player's decision. Stays hidden if no video is available. It grants no reward: the handler of
/// <see cref="OnDecision"/> must do that if there is a <see cref="WatchedVideo"/>.
/// </summary>
public sealed class RewardVideoModalDefeat : FrontWindow
{
    internal const string Template = "Prefabs/UI/RewardVideoModal";

    /// <summary>All videos at the end of a battle share this placement, whether it was won or lost.</summary>
    internal const string Placement = AdPlacement.BattleEndWinRewardVideo;

    [Authored] public CanvasGroup myFadeGroup = null!;
    [Authored] public Button rewardVideoButton = null!;
    [Authored] public Animator panelAnimator = null!;
    [Authored] internal Button declineButton = null!;
    [Authored] internal Label amount = null!;

    [Inject] readonly VellWaterfallAdManager _vellAdManager = null!;
    [Inject] readonly DeclinedVideo declinedVideo = null!;

    /// <summary>Raised with true if the player wanted to watch, even if the video failed.</summary>
    public event Action<bool>? OnDecision;

    /// <summary>The video that was watched to its end; null if none was.</summary>
    internal AdServerInfo? WatchedVideo { get; private set; }

    public void RewardButtonOnClick()
    {
        myFadeGroup.Interactable = false;
        _vellAdManager.DisplayRewardedPlacement(Placement, ProfileModificationReason.BattleAdWatch)
            .Done(video =>
            {
                WatchedVideo = video;
                Snitch.Log("RewardVideoModalDefeat: Video Watched");
            })
            .Fail(static error => Snitch.Log("RewardVideoModalDefeat Failed:" + error?.Message))
            .Always(() =>
            {
                ReportDecision(true);
                _vellAdManager.PreloadPlacement(Placement);
            });
    }

    /// <summary>Declines the video. Called for a tap on the button to decline or on the background.</summary>
    public void OnBGOnClick()
    {
        myFadeGroup.Interactable = false;
        Snitch.Log("RewardVideoModalDefeat: On BG OnClick");
        declinedVideo.Remember();
        ReportDecision(false);
    }

    protected override void Initialized()
    {
        if (!_vellAdManager.RewardedVideoIsAvailable(Placement)) return;
        EnterForeground();
        panelAnimator.SetBool(MenuModal.IsOpen, true);
        myFadeGroup.Interactable = myFadeGroup.BlocksRaycasts = true;
    }

    protected internal override void EscapePressed()
    {
        if (myFadeGroup.Interactable) OnBGOnClick();
    }

    void ReportDecision(bool wantsToWatch)
    {
        // The scene may have been unloaded while the video was playing.
        if (!this.IsAlive()) return;
        panelAnimator.SetBool(MenuModal.IsOpen, false);
        OnDecision?.Invoke(wantsToWatch);
        StartRoutine(Leave());
    }

    IEnumerator Leave()
    {
        do yield return null;
        while (!panelAnimator.IsInState(MenuModal.ClosedState) || panelAnimator.IsInTransition());
        Object.GameplayDestroy();
    }

    public sealed class Factory(Instantiator instantiator)
    {
        public RewardVideoModalDefeat Create() => instantiator.Copy<RewardVideoModalDefeat>(Template);
    }
}
