/*
 * Builds the prefab of the challenge notifications in code: a canvas with a backdrop, a column of
 * rows and one inactive row that serves as the template. Two state machines, both driven by the
 * same bool parameter, animate the rows and the backdrop. The panel and notification components
 * set that parameter and wait for the states, so the names used here are a contract with them.
 */
using Vell.Game.Menu;

namespace Vell.Game.LiveEvents;

static class ChallengeNotificationTemplate
{
    /// <summary>
    /// The notification's routine ends only once its animator is back in InactiveState. Without a
    /// way back to that state the row would never count as done, and the panel could neither reuse
    /// nor hide it.
    /// </summary>
    const string ActiveParameter = TimedChallengeNotificationPanel.ActiveParameter, InactiveState = TimedChallengeNotificationPanelNotification.InactiveState;

    /// <summary>Leaves room for the currencies, a screen's title and its back button.</summary>
    const float Top = 366;

    /// <summary>
    /// The offset from which a row drops in and to which it leaves again.
    /// </summary>
    static readonly Vector2 above = new(0, 60);

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine notificationStates = new StateMachine("Challenge notification")
        .Bool(ActiveParameter)
        .State(InactiveState, new Clip(1).Show("Content", (0, 0)).Fade("Content", (0, 0)))
        .State("Comes", new Clip(.35f).Show("Content", (0, 1)).Fade("Content", (0, 0), (.15f, 1)).Move("Content", (0, above), (.35f, Vector2.Zero, Ease.Back)))
        .State("Here", new Clip(1).Show("Content", (0, 1)).Fade("Content", (0, 1)).Move("Content", (0, 0)))
        .State("Leaves", new Clip(.2f).Show("Content", (0, 1)).Fade("Content", (0, 1), (.2f, 0)).Move("Content", (0, Vector2.Zero), (.2f, above, Ease.In)))
        .Transition(InactiveState, "Comes", duration: 0, Condition.True(ActiveParameter))
        .Transition("Comes", "Here", duration: 0, Condition.Played())
        .Transition("Here", "Leaves", duration: 0, Condition.False(ActiveParameter))
        .Transition("Leaves", InactiveState, duration: 0, Condition.Played());

    /// <summary>
    /// The clips are constant here, so the fading comes from the transition durations of .3 and .2
    /// seconds. The rows do the opposite: their transitions take no time and the clips carry the
    /// movement.
    /// </summary>
    static readonly StateMachine backdropStates = new StateMachine("Challenge notification backdrop")
        .Bool(ActiveParameter)
        .State("Off", new Clip(1).Fade("", (0, 0)))
        .State("On", new Clip(1).Fade("", (0, 1)))
        .Transition("Off", "On", duration: .3f, Condition.True(ActiveParameter))
        .Transition("On", "Off", duration: .2f, Condition.False(ActiveParameter));

    [Template(TimedChallengeNotificationPanel.Template)]
    static void Notifications(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Notes);
        // Lets touches through to the screen behind, because the notifications lie in front of
        // everything.
        node.Add<CanvasGroup>(group => (group.Interactable, group.BlocksRaycasts) = (false, false));
        var safeArea = node.Child("Safe").KeepInSafeArea();
        var shade = safeArea.Child("Backdrop").At(60, Top + 120, 1000, 130);
        shade.Picture("kit/fx/shadow", keepsShape: false);
        shade.Add<CanvasGroup>();
        // Unscaled like the animators of the rows, to keep step with the panel and its
        // notifications, which wait in real seconds even when game time is slowed or stopped.
        var shadeAnimator = shade.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (backdropStates, true));
        // Four rows of 178 with three gaps of 10 need 742 of the 760 units, which suits the
        // panel's default maximum of four. Raise the height along with that maximum.
        var rows = safeArea.Child("Rows").Rect(Anchor.Top, 0, -Top, 981, 760);
        rows.Column(10).ControlsHeight = true;
        var template = AddNotification(rows.Child("Notification", active: false).PreferredSize(981, 178));
        node.Add<TimedChallengeNotificationPanel>(panel => (panel.PanelNotificationTemplate, panel.backdrop) = (template, shadeAnimator));
    }

    static TimedChallengeNotificationPanelNotification AddNotification(TemplateNode node)
    {
        // The clips find this child by its name. They move it and not the row, since the column
        // sets the position of the row.
        var content = node.Child("Content").Fill();
        content.Add<CanvasGroup>();
        content.Frame("kit/frames/toast");
        var icon = content.Child("Icon").Rect(Anchor.Left, 54, 5, 116, 116).Picture("kit/icons/check");
        var title = content.Child("Title").Rect(Anchor.TopLeft, 200, -20, 560, 62).Text("", TextStyles.Display(44) with { Fill = Color.FromHex("#FFE9A8") }, TextAlign.Left);
        title.UpperCase = true;
        var description = content.Child("Description").Rect(Anchor.TopLeft, 200, -82, 560, 60).Text("", TextStyles.Body with { Size = 42, Fill = Color.White }, TextAlign.Left);
        var count = content.Child("Count").Rect(Anchor.Right, -49, 8, 200, 90).Text("", TextStyles.Display(60), TextAlign.Right);
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (notificationStates, true));
        return node.Add<TimedChallengeNotificationPanelNotification>(component =>
            (component.animator, component.icon, component.titleText, component.descriptionText, component.countText) = (animator, icon, title, description, count));
    }
}
