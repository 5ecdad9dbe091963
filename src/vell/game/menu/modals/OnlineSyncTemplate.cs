/*
 * Builds the sync panel and the state machine that delays its cover. OnlineSyncPanel drives the
 * machine through two bools: one says that a request is pending, the other skips the delay.
 * Touches are blocked separately, through the root's canvas group, so blocking doesn't depend on
 * the animation.
 */
namespace Vell.Game.Menu;

static class OnlineSyncTemplate
{
    /// <summary>
    /// A response after .4 seconds leads from Patient straight back to Inactive, and nothing was
    /// visible. One after 3 seconds finds the panel in Active, entered when the Patient clip had
    /// played for 1 second, and the cover fades out in .2. With Covers set, Patient is left without
    /// waiting for its clip.
    /// </summary>
    static readonly StateMachine syncStates = new StateMachine("Sync panel")
        .Bool(OnlineSyncPanel.IsShown).Bool(OnlineSyncPanel.Covers)
        .State("SequencePanelInactive", new Clip(1).Show("Content", (0, 0)).Fade("Content", (0, 0)))
        // Touches are blocked from the first moment, but the cover appears only after a second: most responses arrive sooner.
        .State("SequencePanelPatient", new Clip(1).Show("Content", (0, 0)).Fade("Content", (0, 0)))
        .State("SequencePanelActive", new Clip(1.2f, loops: true).ShowThroughout("Content").Fade("Content", (0, 1))
            .Turn("Content/Icon", (0, 0), (1.2f, -360, Ease.Linear)))
        .Transition("SequencePanelInactive", "SequencePanelPatient", duration: 0, Condition.True(OnlineSyncPanel.IsShown))
        .Transition("SequencePanelPatient", "SequencePanelInactive", duration: 0, Condition.False(OnlineSyncPanel.IsShown))
        .Transition("SequencePanelPatient", "SequencePanelActive", .2f, Condition.True(OnlineSyncPanel.Covers))
        .Transition("SequencePanelPatient", "SequencePanelActive", .2f, Condition.Played())
        .Transition("SequencePanelActive", "SequencePanelInactive", .2f, Condition.False(OnlineSyncPanel.IsShown));

    [Template(OnlineSyncPanel.Template)]
    static void Syncing(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Covers, order: 1);
        // Off until OnlineSyncPanel has a pending request; otherwise the idle panel would swallow
        // touches.
        var group = node.Add<CanvasGroup>(group => group.BlocksRaycasts = false);
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (syncStates, true));
        var content = node.Child("Content", active: false).Fill();
        content.Add<CanvasGroup>();
        content.Child("Night").DarkenBackground(amount: .6f);
        content.Child("Glow").At(262, 800, 600, 600).Picture("kit/fx/glow_violet");
        content.Child("Icon").At(452, 990, 220, 220).Picture("kit/icons/sync");
        content.Child("Text").At(162, 1240, 800, 80).Text("", TextStyles.OnPicture).Localized("loading_generic");
        node.Add<OnlineSyncPanel>(panel => (panel.PanelAnimator, panel.interactionGroup) = (animator, group));
    }
}
