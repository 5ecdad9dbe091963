/*
 * Builds the pause panel with three setting switches, a button to continue and a button to leave
 * that needs a second tap. AddSwitches is separate and takes the top position, so other windows
 * can use the same rows. Their horizontal positions are fixed, so such a window must have the same
 * left edge and width.
 */
namespace Vell.Game.Menu;

static class PauseTemplate
{
    [Template(PausePanel.Template)]
    static void Pause(TemplateNode node)
    {
        var window = node.ModalScreen(out var animator, out var group).At(122, 600, 880, 928).Modal("", 68).Localized("panel_pause_title");
        // Followers appear one after the other, a little later than the window. The first three are the switches.
        window.AddSwitches(756);
        var panel = node.Add<PausePanel>(panel => (panel.modalAnimator, panel.canvasGroup) = (animator, group));
        window.Child("Follower3").At(172, 1176, 780, 164).Button(KitColor.Amber, "", "kit/icons/play", 62, 74)
            .Localized("panel_pause_continue").Calls.Add(panel.ClosePauseModal);
        // Both leave buttons fill this one slot, and PausePanel activates one at a time. The first
        // tap swaps them, the second leaves, and each opening starts with the first again.
        var exit = window.Child("Follower4").At(172, 1352, 780, 118);
        var leave = exit.Child("Leave").Fill();
        leave.Button(KitColor.Violet, "", "kit/icons/exit", 40, 62).Localized("panel_pause_leave").Calls.Add(panel.AskWhetherToLeave);
        var confirmLeave = exit.Child("Sure", active: false).Fill();
        confirmLeave.Button(KitColor.Coral, "", "kit/icons/exit", 40, 62).Localized("panel_pause_leave_sure").Calls.Add(panel.ReturnToMenu);
        (panel.leaveButton, panel.confirmLeaveButton) = (leave.Object, confirmLeave.Object);
    }

    /// <summary>Adds three rows with switches for settings, which are 382 high together.</summary>
    public static void AddSwitches(this TemplateNode window, float top)
    {
        var settings = window.Add<PreferenceSwitches>();
        settings.sound = AddSwitch(0, "kit/icons/sound", "panel_pause_sound");
        settings.music = AddSwitch(1, "kit/icons/music", "panel_pause_music");
        settings.lowPower = AddSwitch(2, "kit/icons/battery", "toggle_low_power_mode");
        settings.sound.Calls.Add(settings.SetSound);
        settings.music.Calls.Add(settings.SetMusic);
        settings.lowPower.Calls.Add(settings.SetLowPower);

        Toggle AddSwitch(int index, string icon, string key)
        {
            // With a top of 756 the rows start at 756, 888 and 1020. The last ends at 1020 + 118 =
            // 1138, which is 382 below the top.
            float y = top + index * 132;
            var row = window.Child($"Follower{index}").At(172, y, 780, 118).Well();
            row.Child("Icon").At(198, y + 22, 72, 72).Picture(icon);
            row.Child("Text").At(296, y + 24, 450, 70).Text("", TextStyles.Body with { Size = 42 }, TextAlign.Left).Localized(key);
            return row.Child("Toggle").At(774, y + 13, 156, 92).Toggle();
        }
    }
}
