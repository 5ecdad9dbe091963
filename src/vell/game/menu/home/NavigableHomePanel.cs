using Vell.Game.Ads;
using Vell.Game.Tutorial;

namespace Vell.Game.Menu;

/// <summary>The first tab: the crystal whose timer runs, and what waits for the player today.</summary>
public sealed partial class NavigableHomePanel : NavigablePanel
{
    [Authored] public NavigableHomePanelButton giftInboxButton = null!;
    [Authored] public NavigableHomePanelButton dailyChallengeButton = null!;
    [Authored] public NavigableHomePanelButton rewardVideoButton = null!;

    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly AdTimerManager adTimerManager = null!;

    protected override void Initialized()
    {
        base.Initialized();
        rewardVideoButton.OnButtonPressed += ViewedRewardVideo;
    }

    protected override void AfterActivation(PanelActivationContext context)
    {
        base.AfterActivation(context);
        bool isFree = tutorialTracker.ActivePhase.Current == null;
        rewardVideoButton.SetActive(isFree && adTimerManager.IsVideoRewardReady(Cooldown));
    }
}
