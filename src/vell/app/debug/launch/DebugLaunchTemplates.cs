/*
 * Builds the two menus and connects their buttons to the methods of DebugLaunchMenu and
 * DebugConfigurationMenu. BuildLaunch stacks its rows through local functions that share the
 * counter "count", so the order of the calls is the order on the screen. It stores most selectors
 * in fields of the menu, which reads them when the tester launches. AddPage gives both menus the
 * same background, title and safe area.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.App.Debug;

/// <summary>The two menus that testers see when the game starts.</summary>
static class DebugLaunchTemplates
{
    public const string Launch = "Prefabs/UI/DebugLaunchMenu", Configuration = "Prefabs/UI/DebugConfigurationMenu";

    /// <summary>
    /// From the top of one row to the top of the next: a height of 160 and a gap of 12.
    /// </summary>
    const float RowStep = 172;

    static readonly TextStyle nameStyle = TextStyles.Body with { Size = 42, Fill = Color.White };

    [Template(Launch)]
    static void BuildLaunch(TemplateNode node)
    {
        var safe = AddPage(node.Canvas(ScreenLayer.Screens), "The workshop", "How the game starts");
        bool isInEditor = PlatformSettings.Current.runsInEditor;
        // Has room for all rows and the time picker. There is one more row if the game was started from an authoring tool.
        float height = isInEditor ? 3420 + RowStep : 3420;
        // Nine rows take 36 + 9 * 172 = 1584 and the time picker's well 1770, together 3354, which
        // leaves 66 of the 3420 at the bottom. Another row needs another RowStep of height, or the
        // end of the panel is too short for the well.
        var rows = safe.Child("Body").StretchingArea(0, 270, ScreenInfo.CanvasWidth, 1690).ScrollBody(0).Child("Rows").PreferredSize(ScreenInfo.CanvasWidth, height);
        var panel = rows.Child("Panel").Rect(Anchor.Top, 0, 0, 1041, height).Panel();
        int count = 0;
        var menu = node.Add<DebugLaunchMenu>();
        menu.onlineServiceEndPoint = AddSelector<DebugSelectOnlineServiceEndPoint, Game.Online.VellOnlineEndpointSource>("Environment");
        menu.saveProfileSource = AddSelector<DebugConfigureSaveProfile, SaveProfileOption>("Player");
        menu.debugSelectFlow = AddSelector<DebugSelectFlow, FlowConfiguration>("Start with");
        menu.languageSource = AddSelector<DebugSelectLanguage, DeviceLanguage>("Language");
        menu.debugSelectSafeArea = AddSelector<DebugSelectSafeArea, SafeAreaActivenessConfig>("Notch");
        // "Log details" can switch off what the game's code reports through Snitch. "Log level" filters all entries by their severity.
        AddSelector<DebugConfigureSnitchLevel, SnitchLevel>("Log details");
        // The menu keeps neither of the two log selectors, because they pass their choice to
        // Snitch themselves.
        AddSelector<DebugConfigureLoggingLevel, DebugConfiguredLogType>("Log level");

        // Otherwise bundleSource stays null, and the menu then passes on no override for it.
        if (isInEditor) menu.bundleSource = AddSelector<DebugSelectAssetBundleSource, VellAssetBundleSource>("Content from");
        var version = AddRow("Live content");
        var versionField = AddRow("Its version").Child("Text").Rect(Anchor.Right, -12, 0, 612, 128).TextField("Such as 1.7.0", characterLimit: 30);
        // The component uses both the list and the text field when it is created, so the row with
        // the text field is made first.
        menu.assetBundleFolder = version.Add<DebugSelectAssetBundleFolder>(folder => (folder.list, folder.text) = (AddList(version), versionField));
        menu.bundleSource?.bundleVersion = version.Object;
        // Takes the place after the last row, so it has to follow all calls of AddRow. With nine
        // rows its top is at -1584.
        var time = panel.Child("Time").Rect(Anchor.Top, 0, -36 - count * RowStep, 977, 1770).Well();
        time.Child("Name").Strip(Anchor.Top, 90, -20, 36, 36).Text("Time (UTC)", nameStyle, TextAlign.Left);
        time.Child("Picker").Rect(Anchor.Top, 0, -120, 960, 1520).TimePicker("Now");
        // Sits on the well because it looks for the picker among its child objects.
        menu.timeOverride = time.Add<DebugOverrideCurrentTime>();

        safe.Child("More").At(42, 2000, 490, 150).Button(KitColor.Violet, "More options ...").Calls.Add(menu.More);
        safe.Child("Launch").At(593, 2000, 490, 150).Button(KitColor.Amber, "Launch").Calls.Add(menu.Launch);

        T AddSelector<T, TValue>(string text) where T : DebugSelector<TValue>, new() where TValue : struct, Enum
        {
            var row = AddRow(text);
            return row.Add<T>(selector => selector.list = AddList(row));
        }

        TemplateNode AddRow(string text)
        {
            // The counter is raised after use: the first row is at -36, the second at -208.
            var row = panel.Child("Row").Rect(Anchor.Top, 0, -36 - count++ * RowStep, 977, 160).Well();
            row.Child("Name").Rect(Anchor.Left, 36, 0, 300, 90).Text(text, nameStyle, TextAlign.Left);
            return row;
        }

        static DropDown AddList(TemplateNode row) => row.Child("List").Rect(Anchor.Right, -12, 0, 612, 136).DropDown();
    }

    [Template(Configuration)]
    static void BuildConfiguration(TemplateNode node)
    {
        // The loading screen still covers the game, so this menu has to be in front of it.
        var safe = AddPage(node.CanvasOverAll(ScreenLayer.Posters), "The workshop", "Before the game starts");
        var panel = safe.Child("Panel").At(42, 404, 1041, 1088).Panel();
        var menu = node.Add<DebugConfigurationMenu>();
        DebugTemplate.AddRow(panel, 0, "tab_team", "Grant every alien").Calls.Add(menu.UnlockAllTorks);
        DebugTemplate.AddRow(panel, 1, "tab_team", "Grant every hero").Calls.Add(menu.UnlockAllCharacters);
        DebugTemplate.AddRow(panel, 2, "crystal_common", "Grant every crystal").Calls.Add(menu.CollectAllLoot);
        // This row and the next settle the first scene, as the Launch button does. The three above
        // can be used before that.
        DebugTemplate.AddRow(panel, 3, "wrench", "Start on the debug map").Calls.Add(menu.UnlockAndLaunchIntoDebugMap);
        DebugTemplate.AddRow(panel, 4, "tab_play", "Start with a quick bout").Calls.Add(menu.LaunchIntoQuickplay);
        menu.status = safe.Child("Status").At(42, 1516, 1041, 90).Text("", TextStyles.Body);
        safe.Child("Launch").At(308, 1640, 509, 150).Button(KitColor.Amber, "Launch").Calls.Add(menu.Launch);
    }

    /// <summary>
    /// Returns the safe area for the menu's own content. The sky is attached to the canvas itself,
    /// so it isn't confined to that area.
    /// </summary>
    static TemplateNode AddPage(TemplateNode canvas, string title, string subtitle)
    {
        canvas.Child("Sky").Sky();
        var safe = canvas.Child("Safe").KeepInSafeArea();
        safe.Child("Title").At(232, 80, 660, 152).TitlePanel(title, subtitle);
        return safe;
    }
}
