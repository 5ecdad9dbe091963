/*
 * Builds the node trees for the pause panel, the message modal, the sync panel, the input blocker
 * and the full-screen cover. Each method is tied to a template path by its attribute, creates the
 * visual children first, and then adds the behaviour and hands it the references it needs. Button
 * handlers are attached after that, since they are methods of the finished behaviour. Positions
 * count from the screen's origin even for nested children, so moving a window means moving its
 * contents, too.
 */
namespace Vell.Game.Menu;

static class ModalTemplates
{
    /// <summary>
    /// The icon turns linearly from 0 to -360 in 1.2 seconds, the length of the looping clip. It
    /// ends where it began, so the loop restarts without a jump.
    /// </summary>
    static readonly StateMachine syncing = new StateMachine("Sync panel")
        .Bool("Active")
        .State("SequencePanelInactive", new Clip(1).Show("Content", (0, 0)).Fade("Content", (0, 0)))
        .State("SequencePanelActive", new Clip(1.2f, loops: true).Show("Content", (0, 1000)).Fade("Content", (0, 1))
            .Turn("Content/Icon", (0, 0), (1.2f, -360, Ease.Linear)))
        .Transition("SequencePanelInactive", "SequencePanelActive", .2f, Condition.True("Active"))
        .Transition("SequencePanelActive", "SequencePanelInactive", .2f, Condition.False("Active"));

    [Template(PausePanel.Template)]
    static void Pause(TemplateNode node)
    {
        var window = node.ModalScreen(out var animator, out var group).At(122, 600, 880, 928).Modal("", 68).Localized("panel_pause_title");
        var settings = node.Add<PauseSettings>();
        settings.sound = Switch(0, "kit/icons/sound", "panel_pause_sound");
        settings.music = Switch(1, "kit/icons/music", "panel_pause_music");
        settings.lowPower = Switch(2, "kit/icons/battery", "toggle_low_power_mode");
        settings.sound.Calls.Add(settings.SetSound);
        settings.music.Calls.Add(settings.SetMusic);
        settings.lowPower.Calls.Add(settings.SetLowPower);

        // The depth handler is looked up, not added, so it must already be on the node when this
        // runs.
        var panel = node.Add<PausePanel>(panel =>
            (panel.modalAnimator, panel.canvasGroup, panel.depthHandler) = (animator, group, node.Object.Get<CameraDepthSorterCanvas>()!));
        // ClosePauseModal ignores taps until a short time after the opening animation, so this
        // button can seem dead for a moment.
        window.Child("Follower3").At(172, 1176, 780, 164).Button(KitColor.Amber, "", "kit/icons/play", 62, 74)
            .Localized("panel_pause_continue").Calls.Add(panel.ClosePauseModal);
        window.Child("Follower4").At(172, 1352, 780, 118).Button(KitColor.Violet, "", "kit/icons/exit", 40, 62)
            .Localized("panel_pause_leave").Calls.Add(panel.ReturnToMenu);

        Toggle Switch(int index, string icon, string key)
        {
            // Rows are 118 high and start 132 apart, which leaves gaps of 14. They begin at 756,
            // 888 and 1020; the last ends at 1138, 38 before the button at 1176. A fourth row
            // would overlap that button.
            float y = 756 + index * 132;
            var row = window.Child($"Follower{index}").At(172, y, 780, 118).Well();
            row.Child("Icon").At(198, y + 22, 72, 72).Picture(icon);
            row.Child("Text").At(296, y + 24, 450, 70).Text("", TextStyles.Body with { Size = 42 }, TextAlign.Left).Localized(key);
            // The offset of 13 centres the toggle in the row: 13 + 92 + 13 = 118.
            return row.Child("Toggle").At(774, y + 13, 156, 92).Toggle();
        }
    }

    [Template(MessageModal.Template)]
    static void Message(TemplateNode node)
    {
        // MessageModal never switches this group itself, so the group must accept touches from the
        // start, or the button couldn't be tapped.
        var window = node.ModalScreen(out var animator, out var group).At(122, 760, 880, 620).Panel();
        (group.Interactable, group.BlocksRaycasts) = (true, true);
        // Stays empty here, because OpenModal sets the text at each opening.
        var message = window.Child("Message").At(182, 820, 760, 320).Paragraph("", TextStyles.Body with { Size = 46, Fill = Color.White });
        message.VerticalAlign = TextVerticalAlign.Middle;
        var modal = node.Add<MessageModal>(modal =>
            (modal.panelAnimator, modal.modalMessage, modal.depthHandler) = (animator, message, node.Object.Get<CameraDepthSorterCanvas>()!));
        window.Child("Follower0").At(262, 1170, 600, 150).Button(KitColor.Amber, "", size: 56)
            .Localized("element_purchasebutton_confirm").Calls.Add(modal.Exit);
    }

    [Template(OnlineSyncPanel.Template)]
    static void Syncing(TemplateNode node)
    {
        node.Canvas(order: 500, layer: SortingLayers.Overlay);
        // Lets touches through while idle. OnlineSyncPanel turns blocking on as long as a request
        // is pending.
        var group = node.Add<CanvasGroup>(group => group.BlocksRaycasts = false);
        // Unscaled, so that the animation goes on even when the game's time is stopped.
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (syncing, true));
        var content = node.Child("Content", active: false).Fill();
        // Separate from the root's group: the clips fade this one, while the panel switches the
        // raycasts of the other.
        content.Add<CanvasGroup>();
        content.Child("Night").Night(.6f);
        content.Child("Glow").At(262, 800, 600, 600).Picture("kit/fx/glow_violet");
        content.Child("Icon").At(452, 990, 220, 220).Picture("kit/icons/sync");
        content.Child("Text").At(162, 1240, 800, 80).Text("", TextStyles.OnPicture).Localized("loading_generic");
        node.Add<OnlineSyncPanel>(panel => (panel.PanelAnimator, panel.interactionGroup) = (animator, group));
    }

    [Template("Prefabs/UI/InputBlockingOverlay")]
    static void InputBlocker(TemplateNode node)
    {
        node.Canvas(layer: SortingLayers.Overlay);
        node.Add<CameraDepthSorterCanvas>(canvas => canvas.countsAsLayerable = false);
        // Only this child is switched, so the root and its behaviour can stay active while nothing
        // is blocked.
        var blocker = node.Child("Blocker", active: false).Fill();
        blocker.Add<TouchArea>();
        node.Add<InputBlockingOverlay>(overlay => overlay.blockingObject = blocker.Object);
    }

    [Template("Prefabs/UI/OverlayEntireScreen")]
    static void EntireScreen(TemplateNode node)
    {
        // In the same sorting layer as the sync panel but with a lower order, 400 against 500, so
        // that panel appears over this cover.
        node.Canvas(order: 400, layer: SortingLayers.Overlay);
        // OverlayEntireScreen changes only the alpha. The other two flags stay false, so the cover
        // hides the screen but doesn't stop touches.
        var group = node.Add<CanvasGroup>(group => (group.Alpha, group.Interactable, group.BlocksRaycasts) = (0, false, false));
        node.Child("Night").Night(1);
        node.Add<OverlayEntireScreen>(overlay => overlay.canvasGroup = group);
    }
}
