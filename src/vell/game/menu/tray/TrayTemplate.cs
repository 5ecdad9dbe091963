/*
 * Builds the tray and the one tab button from which NavOverlay copies the others, together with
 * their animations. Tray creates the canvas, the background and the row, gets the button from
 * AddButton and hands the parts to NavOverlay. The state machines are driven by parameters that
 * NavOverlay and NavigationTrayButton set, and they reach the nodes by child names and paths.
 * Renaming or moving a child therefore means changing the clips as well.
 */
using Vell.Game.Services;

namespace Vell.Game.Menu;

static class TrayTemplate
{
    /// <summary>
    /// Five tabs fill the row exactly: 5 * 225 = 1125. Fewer are centered by the row's alignment.
    /// </summary>
    const float TabWidth = 225;
    static readonly Color colorBelowTray = Color.FromHex("#1E1456"), lockedTint = Color.FromHex("#948EA6");

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine trayStates = new StateMachine("Tray")
        .Bool(NavOverlay.IsUp)
        .State("NavOverlayTrayInactive", new Clip(1).Show("Tray", (0, 0)).Move("Tray", (0, new Vector2(0, -290))))
        .State(NavOverlay.UpState, new Clip(1).Show("Tray", (0, 1)).Move("Tray", (0, 0)))
        .Transition("NavOverlayTrayInactive", NavOverlay.UpState, .3f, Condition.True(NavOverlay.IsUp))
        .Transition(NavOverlay.UpState, "NavOverlayTrayInactive", .16f, Condition.False(NavOverlay.IsUp));

    /// <summary>
    /// Three layers, so that hopping, standing out and darkening can overlap. The first moves Hop
    /// and the second moves Hop/Icon inside it, so a bounce adds to the raised position of a
    /// selected icon instead of overwriting it. CreateFinger waits for the idle state of the first
    /// layer, which a bounce leaves for .5 seconds.
    /// </summary>
    static readonly StateMachine buttonStates = new StateMachine("Tray button")
        .Bool(NavigationTrayButton.IsSelectedParameter).Bool(NavigationTrayButton.IsLockedParameter).Trigger(NavigationTrayButton.BounceTrigger)
        .State(NavigationTrayButton.IdleState, new Clip(1).Move("Hop", (0, 0)).Scale("Hop", (0, 1)))
        .State("NavigationTrayButtonBounce", new Clip(.5f)
            .Move("Hop", (0, 0), (.06f, new Vector2(0, -10)), (.2f, new Vector2(0, 34), Ease.Out), (.34f, Vector2.Zero, Ease.In), (.5f, 0))
            .Scale("Hop", (0, 1), (.06f, new Vector2(1.22f, .8f)), (.2f, new Vector2(.92f, 1.1f)), (.34f, new Vector2(1.12f, .9f)), (.5f, 1, Ease.Back)))
        .FromAny("NavigationTrayButtonBounce", duration: 0, Condition.Triggered(NavigationTrayButton.BounceTrigger))
        .Transition("NavigationTrayButtonBounce", NavigationTrayButton.IdleState, duration: 0, Condition.Played())
        .NextLayer()
        .State("Rests", new Clip(1).Show("Selected", (0, 0)).Show("Name", (0, 1)).Move("Hop/Icon", (0, 0)).Scale("Hop/Icon", (0, 1)))
        .State("StandsOut", new Clip(.3f).Show("Selected", (0, 1)).Show("Name", (0, 0)).Scale("Selected", (0, .85f), (.3f, 1, Ease.Back))
            .Move("Hop/Icon", (0, 0), (.3f, new Vector2(0, 32), Ease.Back)).Scale("Hop/Icon", (0, 1), (.3f, 1.33f, Ease.Back)))
        .Transition("Rests", "StandsOut", duration: 0, Condition.True(NavigationTrayButton.IsSelectedParameter))
        .Transition("StandsOut", "Rests", .12f, Condition.False(NavigationTrayButton.IsSelectedParameter))
        .NextLayer()
        .State("Free", new Clip(1).Set<CanvasGroup>("", Darken, (0, 0)))
        .State("Shut", new Clip(1).Set<CanvasGroup>("", Darken, (0, 1)))
        .Transition("Free", "Shut", .2f, Condition.True(NavigationTrayButton.IsLockedParameter))
        .Transition("Shut", "Free", .2f, Condition.False(NavigationTrayButton.IsLockedParameter));

    [Template(NavOverlay.Template)]
    static void Tray(TemplateNode node)
    {
        // In front of the reward screens, so that rewards are seen to land on their tab.
        node.Canvas(ScreenLayer.Tray);
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (trayStates, true));
        // Starts inactive and is switched on by the clip of the up state. The hidden state lies
        // 290 lower, which is more than the 250 that the tray is high.
        var safeArea = node.Child("Tray", active: false).KeepInSafeArea();
        // NavOverlay switches touches for the whole tray through this group; each tab has another
        // group for its tint.
        var group = safeArea.Add<CanvasGroup>();
        var background = safeArea.Child("Ground").At(0, 1952, 1125, 250);
        background.ExtendToBottom(colorBelowTray);
        background.Frame("kit/frames/tray");
        var buttons = safeArea.Child("Buttons").At(0, 1952, 1125, 250);
        buttons.Row(0, Alignment.UpperCenter);
        var template = AddButton(buttons.Child("Tab").PreferredSize(TabWidth, 250));
        node.Add<NavOverlay>(overlay =>
            (overlay.NavTray, overlay.TrayGroup, overlay.NavOverlayAnimator, overlay.NavButton) = (buttons.Transform, group, animator, template));
    }

    static NavigationTrayButton AddButton(TemplateNode node)
    {
        var selected = node.Child("Selected", active: false).Fill().Centered();
        selected.Child("Frame").Rect(Anchor.Top, 0, 18, 213, 238).Frame("kit/frames/tray_tab_selected");
        // A second label with the same text, because Name is hidden while the tab stands out. Both
        // go into Texts, so SetupButton fills them together.
        var selectedName = selected.Child("Name").Rect(Anchor.Top, 0, -152, 200, 60).Text("", TextStyles.Display(40));
        var hop = node.Child("Hop").Fill();
        var icon = hop.Child("Icon").Rect(Anchor.Top, 0, -58, 104, 104).Centered();
        var name = node.Child("Name").Rect(Anchor.Top, 0, -164, 210, 50).Text("", TextStyles.Label with { Size = 34 });
        // A child of the tab and not of Hop, so it stays in place while the icon bounces or rises.
        var badge = node.Child("Badge").Rect(Anchor.Top, 66, -40, 72, 72).NotificationBadge();
        // Needed by the lock layer, whose path "" makes Darken look for a group on this very node.
        node.Add<CanvasGroup>();
        var area = node.Add<TouchArea>();
        area.RaycastTarget = true;
        // No tint of its own: the selected tab can't be tapped, but mustn't look disabled. The animator darkens locked tabs.
        var tab = node.Add<Button>(tab => (tab.Moves, tab.DisabledTint) = (false, Color.White)).Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral);
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (buttonStates, true));
        return node.Add<NavigationTrayButton>(trayButton =>
        {
            (trayButton.Button, trayButton.Texts, trayButton.Animator, trayButton.NotificationBadge, trayButton.pointyFingerLocation) = (tab, [name, selectedName], animator, badge, icon.UIRect);
            (trayButton.Icon, trayButton.IconPressed, trayButton.IconSelected) = (Picture("Resting"), Picture("Pressed"), Picture("Chosen"));
        });

        // The three pictures start out the same and fill the same area. SetupButton gives them the
        // sprites of the panel, and ShowIcon then leaves one of them active.
        Image Picture(string state) => icon.Child(state).Fill().Picture("kit/icons/tab_home");
    }

    /// <summary>
    /// Amount 0 gives white and 1 gives the full locked tint; the clips of Free and Shut hold these
    /// two ends.
    /// </summary>
    static void Darken(CanvasGroup group, float amount) => group.Tint = Color.Lerp(Color.White, lockedTint, amount);
}
