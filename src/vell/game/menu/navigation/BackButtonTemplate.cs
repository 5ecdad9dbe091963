/*
 * Builds the nodes of a back button and the state machine that animates it. Back creates the
 * canvas, the corner and the round button, then hands them to the BackButton component. Two flags
 * drive the machine: with IsShown one layer scales the corner in and out, with IsHidden the other
 * slides it aside, so both can happen at once.
 */
using Vell.Game.Services;

namespace Vell.Game.Menu;

static class BackButtonTemplate
{
    /// <summary>
    /// Path from the root to the animated node. It must match the child names in Back, or the clips
    /// don't reach the corner.
    /// </summary>
    const string Corner = "Safe/Corner";
    const float AppearingTime = .28f, DisappearingTime = .16f;

    /// <summary>
    /// Shared by all buttons. "Comes" and "Leaves" end through Played, so their last key lies
    /// exactly at the clip's length. The second layer's clips are still poses; its .2 transitions
    /// make the movement.
    /// </summary>
    static readonly StateMachine buttonStates = new StateMachine("Back button")
        .Bool(BackButton.IsShown).Bool(BackButton.IsHidden)
        .State(BackButton.RemovedState, new Clip(1).Scale(Corner, (0, 0.001f)))
        .State("Comes", new Clip(AppearingTime).Scale(Corner, (0, .3f), (AppearingTime, 1, Ease.Back)))
        .State(BackButton.ShownState, new Clip(1).Scale(Corner, (0, 1)))
        .State("Leaves", new Clip(DisappearingTime).Scale(Corner, (0, 1), (DisappearingTime, .001f, Ease.In)))
        .Transition(BackButton.RemovedState, "Comes", duration: 0, Condition.True(BackButton.IsShown))
        .Transition("Comes", "Leaves", duration: 0, Condition.False(BackButton.IsShown))
        .Transition("Comes", BackButton.ShownState, duration: 0, Condition.Played())
        .Transition(BackButton.ShownState, "Leaves", duration: 0, Condition.False(BackButton.IsShown))
        .Transition("Leaves", BackButton.RemovedState, duration: 0, Condition.Played())
        .NextLayer()
        .State(BackButton.UnhiddenState, new Clip(1).Move(Corner, (0, 0)))
        .State("Aside", new Clip(1).Move(Corner, (0, new Vector2(-300, 0))))
        .Transition(BackButton.UnhiddenState, "Aside", .2f, Condition.True(BackButton.IsHidden))
        .Transition("Aside", BackButton.UnhiddenState, .2f, Condition.False(BackButton.IsHidden));

    [Template(BackButton.Template)]
    static void Back(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Screens);
        var depth = node.Add<CameraDepthSorterCanvas>();
        var group = node.Add<CanvasGroup>();
        // Unscaled, so that the button still animates while World.Time.Scale is 0.
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (buttonStates, true));
        var corner = node.Child("Safe").KeepInSafeArea().Child("Corner").Rect(Anchor.TopLeft, 4, -223);
        var buttonNode = corner.Child("Button").Rect(Anchor.Center, 0, 0, 132, 132);
        var button = buttonNode.RoundButton("kit/icons/back");
        button.Sounds(UISoundManager.MenuAudio.MenuSlideOut);
        buttonNode.Add<AllowRapidTaps>();
        var finger = buttonNode.Child("Finger").Rect(Anchor.Center, 40, -40, 10, 10);
        // BackButtonController searches the parents of whatever a raycast hits for this component,
        // so it sits on the root, above the button.
        node.Add<BackButton>(back =>
        {
            (back.Button, back.buttonTransform, back.BackButtonAnimator) = (button, buttonNode.UIRect, animator);
            (back.pointyFingerLocation, back.ButtonGroup, back.depthHandler) = (finger.UIRect, group, depth);
        });
    }
}
