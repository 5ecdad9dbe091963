using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.App.Debug;

static class DebugLaunchTemplates
{
    public const string Launch = "Prefabs/UI/DebugLaunchMenu", Configuration = "Prefabs/UI/DebugConfigurationMenu";

    static readonly TextStyle name = TextStyles.Body with { Size = 42, Fill = Color.White };

    [Template(Launch)]
    static void BuildLaunch(TemplateNode node)
    {
        var safe = Page(node.Canvas(ScreenLayer.Screens), "The workshop", "How the game starts");
        bool isInEditor = PlatformSettings.Current.runsInEditor;
        float height = isInEditor ? 3592 : 3420;
        var rows = safe.Child("Body").StretchingArea(0, 270, ScreenInfo.CanvasWidth, 1690).ScrollBody(0).Child("Rows").PreferredSize(ScreenInfo.CanvasWidth, height);
        var panel = rows.Child("Panel").Rect(Anchor.Top, 0, 0, 1041, height).Panel();
        int count = 0;
        var menu = node.Add<DebugLaunchMenu>();
        menu.onlineServiceEndPoint = Selector<DebugSelectOnlineServiceEndPoint, Game.Online.VellOnlineEndpointSource>("Server");
        menu.saveProfileSource = Selector<DebugConfigureSaveProfile, SaveProfileOption>("Player");
        menu.debugSelectFlow = Selector<DebugSelectFlow, FlowConfiguration>("Begins with");
        menu.languageSource = Selector<DebugSelectLanguage, DeviceLanguage>("Language");
        menu.debugSelectSafeArea = Selector<DebugSelectSafeArea, SafeAreaActivenessConfig>("Notch");
        Selector<DebugConfigureSnitchLevel, SnitchLevel>("Messages");
        Selector<DebugConfigureLoggingLevel, DebugConfiguredLogType>("Log");

        if (isInEditor) menu.bundleSource = Selector<DebugSelectAssetBundleSource, VellAssetBundleSource>("Content from");
        var version = Row("Live content");
        var versionField = Row("or").Child("Text").Rect(Anchor.Right, -12, 0, 612, 128).TextField("Another version", 30);
        menu.assetBundleFolder = version.Add<DebugSelectAssetBundleFolder>(folder => (folder.list, folder.text) = (List(version), versionField));
        menu.bundleSource?.bundleVersion = version.Object;
        var time = panel.Child("Time").Rect(Anchor.Top, 0, -36 - count * 172, 977, 1770).Well();
        time.Child("Name").Strip(Anchor.Top, 90, -20, 36, 36).Text("Time (UTC)", name, TextAlign.Left);
        time.Child("Picker").Rect(Anchor.Top, 0, -120, 960, 1520).TimePicker("Now");
        menu.timeOverride = time.Add<DebugOverrideCurrentTime>();

        safe.Child("More").At(42, 2000, 490, 150).Button(KitColor.Violet, "More ...").Calls.Add(menu.More);
        safe.Child("Launch").At(593, 2000, 490, 150).Button(KitColor.Amber, "Launch").Calls.Add(menu.Launch);

        T Selector<T, TValue>(string text) where T : DebugSelector<TValue>, new() where TValue : struct, Enum
        {
            var row = Row(text);
            return row.Add<T>(selector => selector.list = List(row));
        }

        TemplateNode Row(string text)
        {
            var row = panel.Child("Row").Rect(Anchor.Top, 0, -36 - count++ * 172, 977, 160).Well();
            row.Child("Name").Rect(Anchor.Left, 36, 0, 300, 90).Text(text, name, TextAlign.Left);
            return row;
        }

        static DropDown List(TemplateNode row) => row.Child("List").Rect(Anchor.Right, -12, 0, 612, 136).DropDown();
    }

    [Template(Configuration)]
    static void BuildConfiguration(TemplateNode node)
    {
        // The loading screen still covers the game, so this menu has to be in front of it.
        var safe = Page(node.CanvasOverAll(ScreenLayer.Posters), "The workshop", "Before the first scene");
        var panel = safe.Child("Panel").At(42, 404, 1041, 1088).Panel();
        var menu = node.Add<DebugConfigurationMenu>();
        DebugTemplate.AddRow(panel, 0, "tab_team", "Grant every alien").Calls.Add(menu.UnlockAllTorks);
        DebugTemplate.AddRow(panel, 1, "tab_team", "Grant every hero").Calls.Add(menu.UnlockAllCharacters);
        DebugTemplate.AddRow(panel, 2, "crystal_common", "Grant every crystal").Calls.Add(menu.CollectAllLoot);
        DebugTemplate.AddRow(panel, 3, "wrench", "Begin on the debug map").Calls.Add(menu.UnlockAndLaunchIntoDebugMap);
        DebugTemplate.AddRow(panel, 4, "tab_play", "Begin with a quick bout").Calls.Add(menu.LaunchIntoQuickplay);
        safe.Child("Launch").At(308, 1640, 509, 150).Button(KitColor.Amber, "Launch").Calls.Add(menu.Launch);
    }

    static TemplateNode Page(TemplateNode canvas, string title, string subtitle)
    {
        canvas.Child("Sky").Sky();
        var safe = canvas.Child("Safe").KeepInSafeArea();
        safe.Child("Title").At(232, 80, 660, 152).TitlePanel(title, subtitle);
        return safe;
    }
}
