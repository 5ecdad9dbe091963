/*
 * Builds the options tab and wires its controls: the toggles call PreferenceSwitches, while the
 * buttons call NavigableOptionsPanel. Parts whose content or visibility depends on the player are
 * only created here and stored in the tab's fields, which Initialized and BeforeActivation then
 * use. AddSwitch and AddEntry place the repeated tiles and return the control, so that the caller
 * can connect it.
 */
namespace Vell.Game.Menu;

static class OptionsTemplate
{
    static readonly TextStyle textStyle = TextStyles.Body with { Size = 44 };

    [Template("Prefabs/UI/OptionsPanel")]
    static void Options(TemplateNode node)
    {
        var options = node.Tab<NavigableOptionsPanel>(out var body);
        // The content has the same height on every screen, so it can be scrolled on short ones.
        var rows = body.ScrollBody(0, above: 30).Child("Rows").PreferredSize(ScreenInfo.CanvasWidth, 1600);
        // The blocks inside are 24 apart: the switches end at 268, the power well spans 292 to 428
        // and the sell well 452 to 864, which leaves a margin of 36 at the bottom.
        var panel = rows.Child("Panel").Rect(Anchor.Top, 0, 0, 1041, 900).Panel();
        var switches = panel.Add<PreferenceSwitches>();
        switches.sound = AddSwitch(panel, 36, "panel_pause_sound", "kit/icons/sound");
        switches.music = AddSwitch(panel, 528, "panel_pause_music", "kit/icons/music");
        switches.sound.Calls.Add(switches.SetSound);
        switches.music.Calls.Add(switches.SetMusic);

        var power = panel.Child("Power").Rect(Anchor.TopLeft, 36, -292, 969, 136).Well();
        power.Child("Icon").Rect(Anchor.Left, 29, 0, 90, 90).Picture("kit/icons/battery");
        power.Child("Text").Fill(146, 0, 200, 0).Text(UIText.Menu("toggle_low_power_mode"), textStyle, TextAlign.Left);
        switches.lowPower = power.Child("Toggle").Rect(Anchor.Right, -27, 0, 156, 92).Toggle();
        switches.lowPower.Calls.Add(switches.SetLowPower);

        var sell = panel.Child("Sell").Rect(Anchor.TopLeft, 36, -452, 969, 412).Well();
        sell.Child("Icon").Rect(Anchor.TopLeft, 28, -30, 92, 92).Picture("kit/icons/sell");
        sell.Child("Text").Strip(Anchor.Top, 92, -30, 146, 30).Text(UIText.Menu("panel_options_auto_sell_tork"), textStyle, TextAlign.Left);
        sell.Child("Hint").Strip(Anchor.Top, 60, -136, 34, 34)
            .Text(UIText.Menu("panel_options_auto_sell_description"), TextStyles.Small with { Size = 36, Fill = Color.FromHex("#A997FF") }, TextAlign.Left);
        // Has no entries yet; NavigableOptionsPanel.Initialized adds them and selects the stored
        // one.
        options.autosell = sell.Child("Which").Rect(Anchor.TopLeft, 34, -234, 901, 136).DropDown();

        var account = AddEntry(rows, 0, "panel_options_account", "kit/icons/id_card");
        account.Calls.Add(options.OpenCloudAccount);
        // Overlaps the top right corner of entry 0, which ends at x 551 and starts at y -948. The
        // badge is a child of the rows and not of the button, so it must be moved along with it.
        var warning = rows.Child("Warning").Rect(Anchor.TopLeft, 500, -930, 72, 72);
        warning.Badge();
        options.accountLinkWarning = warning.Object;
        AddEntry(rows, 1, "panel_code_redeem", "kit/icons/ticket").Calls.Add(options.OpenCodeRedeem);
        AddEntry(rows, 2, "panel_data_privacy_button", "kit/icons/document").Calls.Add(options.OpenPrivacyPolicy);
        AddEntry(rows, 3, "panel_options_credits", "kit/icons/tab_team").Calls.Add(options.OpenCredits);
        // Created in every case, and hidden by NavigableOptionsPanel.Initialized if there is no
        // debug factory.
        var debug = rows.Child("Debug").Rect(Anchor.Top, 0, -1394, 509, 118).Button(KitColor.Teal, "Debug", "kit/icons/wrench", 44);
        debug.Calls.Add(options.OpenDebug);
        options.debugButton = debug.Object;
        options.version = rows.Child("Version").Strip(Anchor.Bottom, 60).Text("", TextStyles.Small with { Size = 36 });
    }

    static Toggle AddSwitch(TemplateNode panel, float x, string key, string icon)
    {
        var tile = panel.Child("Switch").Rect(Anchor.TopLeft, x, -38, 476, 230).LightPanel();
        tile.Child("Icon").Rect(Anchor.Left, 48, 10, 128, 128).Picture(icon);
        tile.Child("Text").Rect(Anchor.TopLeft, 196, -31, 250, 70).Text(UIText.Menu(key), textStyle with { Fill = Color.White }, TextAlign.Left);
        return tile.Child("Toggle").Rect(Anchor.TopLeft, 190, -106, 156, 92).Toggle();
    }

    /// <summary>
    /// Fills two columns row by row. Index 3 gives x = 42 + 1 * 532 = 574 and, as 3 / 2 is cut to
    /// 1, y = -948 - 224 = -1172. It ends at -1368, so a fifth entry would cover the debug button
    /// at -1394.
    /// </summary>
    static Button AddEntry(TemplateNode rows, int index, string key, string icon) =>
        rows.Child($"Entry{index}").Rect(Anchor.TopLeft, 42 + index % 2 * 532, -948 - index / 2 * 224, 509, 196)
            .Button(KitColor.Violet, UIText.Menu(key), icon, 42, 108);
}
