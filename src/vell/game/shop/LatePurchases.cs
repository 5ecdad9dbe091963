using Kestra.Vantrel.Util.Lenses;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Game.Tutorial;

namespace Vell.Game.Shop;

/// <summary>Shows the rewards of payments that were completed late. It waits until the player is in the menu and nothing else needs attention.</summary>
public sealed class LatePurchases : Component
{
    [Inject] readonly VellPurchaseCompensator compensator = null!;
    [Inject] readonly SequencePanelService sequencePanelService = null!;
    [Inject] readonly PanelNavigationController navigation = null!;
    [Inject] readonly BackButtonController backButtonController = null!;
    [Inject] readonly BannerDisplayService banners = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;

    bool IsMenuIdle => tutorialTracker.IsIdle && banners.IsFinished && !backButtonController.HideLenses.AnyLensesExist()
        && navigation is { AtRoot: true, NonInteractive: false };

    protected override void Frame()
    {
        if (compensator.UnseenRewards.Count > 0 && IsMenuIdle) sequencePanelService.RewardSequence(compensator.UnseenRewards.Dequeue(), navigation.CurrentPanel);
    }
}
