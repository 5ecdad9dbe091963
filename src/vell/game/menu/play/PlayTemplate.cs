/*
 * Builds the play tab with a single mode button, which NavigablePlayPanel later copies and fills
 * in for the other modes. The state machine animates each button: while the Locked parameter is
 * true it rests in the locked state, and when Unlock clears it, the button passes through "Opens",
 * where the padlock shakes and shrinks and the colours brighten, to the idle state.
 */
using Vell.Game.Services;

namespace Vell.Game.Menu;

static class PlayTemplate
{
    static readonly Color lockedTint = Color.FromHex("#8A84B0");

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine buttonStates = new StateMachine("Play button")
        .Bool(NavigablePlayPanelButton.IsLockedParameter)
        .State(NavigablePlayPanelButton.IdleState, new Clip(1).Show("Lock", (0, 0)).Set<CanvasGroup>("Looks", Darken, (0, 0)))
        .State(NavigablePlayPanelButton.LockedState, new Clip(1).Show("Lock", (0, 1)).Scale("Lock", (0, 1)).Turn("Lock", (0, 0)).Set<CanvasGroup>("Looks", Darken, (0, 1)))
        .State("Opens", new Clip(1).Show("Lock", (0, 1)).Turn("Lock", (0, 0), (.1f, -14), (.2f, 14), (.3f, -14), (.4f, 14), (.5f, 0))
            .Scale("Lock", (0, 1), (.5f, 1.2f), (.7f, 0.001f, Ease.In)).Set<CanvasGroup>("Looks", Darken, (0, 1), (.55f, 1), (.9f, 0))
            .Scale("", (0, 1), (.55f, 1), (.7f, 1.04f), (1, 1)))
        .Transition(NavigablePlayPanelButton.IdleState, NavigablePlayPanelButton.LockedState, duration: 0, Condition.True(NavigablePlayPanelButton.IsLockedParameter))
        .Transition(NavigablePlayPanelButton.LockedState, "Opens", duration: 0, Condition.False(NavigablePlayPanelButton.IsLockedParameter))
        .Transition("Opens", NavigablePlayPanelButton.IdleState, duration: 0, Condition.Played());

    [Template("Prefabs/UI/PlayPanel")]
    static void Play(TemplateNode node)
    {
        var play = node.Tab<NavigablePlayPanel>(out var body);
        var rows = body.ScrollBody(34);
        play.scrollRect = body.Object.Get<ScrollView>()!;
        play.scrollRect.ExtendViewToBottom();
        // Copies get the same parent as this button, so they line up in these rows.
        play.ButtonTemplate = AddMode(rows.Child("Mode").PreferredSize(1041, 300));
    }

    /// <summary>
    /// The clips find "Lock" and "Looks" by name below the node that has the animator, so renaming
    /// or moving either child breaks the animation.
    /// </summary>
    static NavigablePlayPanelButton AddMode(TemplateNode node)
    {
        // This group is the one that UpdateButtonInteractable switches; the one on "Looks" only
        // carries the tint.
        node.Centered().Add<CanvasGroup>();
        // Holds what darkens with the lock. The text and the padlock lie outside it and keep their
        // colours.
        var looks = node.Child("Looks").Fill();
        looks.Add<CanvasGroup>();
        var plate = looks.Child("Plate").Fill().Picture("kit/frames/plate_training", keepsShape: false);
        // The plate fills the button and catches the touches, also those on the text frame, which
        // lets them through.
        plate.RaycastTarget = true;
        var text = node.Child("Text").Rect(Anchor.TopLeft, 292, -42, 620, 196);
        text.Frame("kit/frames/plate_text").RaycastTarget = false;
        // Aligned to the bottom: a second line moves the title up.
        var textColumn = text.Column(-8, Alignment.LowerCenter);
        (textColumn.Padding, textColumn.ExpandsWidth) = (new(30, 0, 30, 14), true);
        var title = text.Child("Title").PreferredSize(0, 96).Text("", TextStyles.Display(64) with { Fill = CornerColors.Vertical(Color.White, Color.FromHex("#FFE9A8")) });
        title.UpperCase = true;
        var description = text.Child("Line").Text("", TextStyles.Body with { Fill = Color.White });
        description.LineSpacing = .85f;
        // Keeps the line's height when the text is empty, as in the debug mode, so that the title
        // doesn't drop.
        description.Object.Add<LayoutElement>().MinHeight = 76;
        // NavigablePlayPanelButton.Arrange depends on these numbers: the centre is at 14 + 140 =
        // 154 and -4 - 140 = -144, where it puts the padlock. On the right, the mount starts at
        // 749, so the padlock is at 889.
        var mount = looks.Child("Mount").Rect(Anchor.TopLeft, 14, -4, 280, 280);
        mount.Picture("kit/frames/mount");
        var icon = mount.Child("Icon").Rect(Anchor.Center, 0, 4, 180, 180);
        // NavigablePlayPanelButton.Arrange places it on the mount.
        var padlock = node.Child("Lock", active: false).Rect(Anchor.TopLeft, 0, 0, 130, 130).Centered().Picture("kit/icons/lock");
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (buttonStates, true));
        // No tint of its own: the animator darkens locked modes.
        var modeButton = node.Add<Button>(modeButton => modeButton.DisabledTint = Color.White).Sounds(UISoundManager.MenuAudio.ButtonSoundPositive);
        return node.Add<NavigablePlayPanelButton>(panelButton =>
        {
            (panelButton.Button, panelButton.animator, panelButton.BackgroundPlate, panelButton.TextBacking, panelButton.MountBacking) = (modeButton, animator, plate, text.UIRect, mount.UIRect);
            (panelButton.IconParent, panelButton.TitleText, panelButton.ModeDescriptionText, panelButton.Padlock) = (icon.UIRect, title, description, padlock);
            panelButton.buttonUnlockClip = node.Resources.Load<AudioClip>("audio/effects/mode_unlocked");
        });
    }

    /// <summary>
    /// An amount of 0 leaves the colours as they are, and 1 gives the full tint of a locked mode.
    /// </summary>
    static void Darken(CanvasGroup group, float amount) => group.Tint = Color.Lerp(Color.White, lockedTint, amount);
}
