using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Collection;

static class InfoPanelCharacterTemplate
{
    static readonly StateMachine sidePanelStates = InfoPageTemplates.SidePanelStates("Hero's page").NextLayer()
        .ShowWhile("Description", InfoPageTemplates.DescriptionShown);

    [Template(InfoPanelCharacter.Template)]
    static void Character(TemplateNode node)
    {
        var page = node.DepthScreen<InfoPanelCharacter>(out var safe, out _);
        safe.InfoBackground("glow_amber", 630);
        page.InfoName = safe.InfoTitle(isGolden: true);
        page.Figure(safe, feetY: 922, size: 515);
        var test = safe.Child("Test").At(42, 600, 130, 130);
        var functions = test.Add<InfoPanelCharacterDebugFunctions>(functions => functions.infoPanel = page);
        test.RoundButton("kit/icons/arrow_up").Calls.Add(functions.OnPressLevelCharacterUp);
        page.breadcrumbPanelArea = safe.Child("New").At(42, 770, 130, 130).UIRect;
        Beside(page, safe.Child("Modal").StretchingArea(34, 590, 1057, 350));

        var panel = safe.Child("Panel").StretchingArea(34, 948, 1057, 1222).Panel();
        page.Level(panel, 968);
        page.stats = [Stat("smart", 66), Stat("speed", 316), Stat("strength", 566), Stat("health", 816)];
        panel.Section(UIText.Menu("panel_info_character_boosts"), 1186);
        var list = panel.Child("Boosts").StretchingArea(50, 1244, 1025, 912);
        page.BoostViewTemplate = Boost(list.ScrollColumn(16, new(12, 6, 12, 12)).Child("Boost").PreferredSize(1001, 350));
        page.ContentScrollView = list.Object.Get<ScrollView>();
        list.FadeAtEnds(InfoPageTemplates.PanelColor);

        StatLine Stat(string name, float x)
        {
            var line = panel.Child(name).At(x, 1064, 242, 108).Well();
            line.Child("Icon").Rect(Anchor.Left, 19, 0, 66, 66).Picture("kit/icons/stat_" + name);
            var value = line.Child("Value").Fill(90, 0, 16, 0).Centered();
            var text = value.Text("", TextStyles.Display(38) with { Fill = Palette.Gain }, TextAlign.Right);
            var bump = value.Add<Bump>();
            return line.Add<StatLine>(stat => (stat.value, stat.bump) = (text, bump));
        }
    }

    /// <summary>Adds two round buttons beside the figure, and the parts that they reveal.</summary>
    static void Beside(InfoPanelCharacter page, TemplateNode area)
    {
        var description = area.Child("Description", active: false).At(62, 746, 870, 190).Panel();
        page.DescriptionText = description.Child("Text").Fill(36, 18, 36, 18).Paragraph("", TextStyles.Body with { Size = 36 });
        area.Child("Info").At(952, 600, 130, 130).RoundButton("kit/icons/info").Sounds(UISoundManager.MenuAudio.MenuSlideOut).Calls.Add(page.ToggleInfo);
        page.Sale(area, 760, sidePanelStates);
        page.dismissPanelButton.Sounds(UISoundManager.MenuAudio.MenuSlideOut);
    }

    static InfoPanelCharacterBoostView Boost(TemplateNode row)
    {
        row.LightPanel();
        var view = row.Add<InfoPanelCharacterBoostView>();
        view.frame = row.Object.Get<Image>()!;
        var content = row.Child("Content").Fill();
        view.content = content.Add<CanvasGroup>();
        view.picture = content.Child("Picture").Rect(Anchor.TopLeft, 16, -24, 140, 140).Picture("kit/icons/boost_spark");
        view.LevelLabel = content.Child("Level").Rect(Anchor.TopRight, -30, -16, 220, 64)
            .Text("", TextStyles.Display(38) with { Fill = Color.FromHex("#FFE9A8") }, TextAlign.Right);
        view.TitleLabel = content.Child("Title").Strip(Anchor.Top, 64, -16, 178, 260).Text("", TextStyles.Display(48), TextAlign.Left);
        view.DescriptionLabel = content.Child("Description").Strip(Anchor.Top, 132, -78, 178, 34).Paragraph("", TextStyles.Body with { Size = 34 }, TextAlign.Left);

        view.UnlockButtonParent = row.Child("Purchase").Rect(Anchor.TopLeft, 178, -212, 789, 124).UIRect;
        var locked = row.Child("Locked").Rect(Anchor.TopLeft, 178, -230, 789, 84);
        locked.Row(18, Alignment.MiddleLeft);
        locked.Child("Icon").PreferredSize(84, 84).Picture("kit/icons/lock");
        view.LockedReason = locked.Child("Text").Text("", TextStyles.Body with { Size = 40 });
        view.LockedReasonComp = locked.Object;

        var outcome = row.Child("Outcome", active: false).Rect(Anchor.Top, 90, 30, 700, 90).Centered();
        view.outcomeText = outcome.Text("", TextStyles.Display(64));
        view.outcomeBump = outcome.Add<Bump>();
        return view;
    }
}
