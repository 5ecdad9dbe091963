/*
 * Builds the hero's page and stores its parts in the fields of InfoPanelCharacter, which fills
 * them when a hero is shown. The method Character places the title, figure and test button, lets
 * AddSideButtons add the description and the sale buttons, and then builds the panel with the
 * level, four stats and the boosts. AddBoost makes a single row, from which the page copies as
 * many as the hero needs. Purchase buttons and the breadcrumb panel are missing here on purpose:
 * only their areas are reserved, and the components create them when configured.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Collection;

static class InfoPanelCharacterTemplate
{
    /// <summary>
    /// The name has to match the child "Description" in AddSideButtons, which passes that child's
    /// parent along with these states. InfoPanelCharacter.ToggleInfo switches the state.
    /// </summary>
    static readonly StateMachine sidePanelStates = InfoPageTemplates.SidePanelStates("Hero's page").NextLayer()
        .ShowWhile("Description", InfoPageTemplates.DescriptionShown);

    [Template(InfoPanelCharacter.Template)]
    static void Character(TemplateNode node)
    {
        var page = node.DepthScreen<InfoPanelCharacter>(out var safeArea, out _);
        safeArea.InfoBackground("glow_amber", 630);
        page.InfoName = safeArea.InfoTitle(isGolden: true);
        page.AddFigure(safeArea, feetY: 922, size: 515);
        var testButton = safeArea.Child("Test").At(42, 600, 130, 130);
        var functions = testButton.Add<InfoPanelCharacterDebugFunctions>(functions => functions.infoPanel = page);
        testButton.RoundButton("kit/icons/arrow_up").Calls.Add(functions.OnPressLevelCharacterUp);
        page.breadcrumbPanelArea = safeArea.Child("New").At(42, 770, 130, 130).UIRect;
        AddSideButtons(page, safeArea.Child("Modal").StretchingArea(34, 590, 1057, 350));

        var panel = safeArea.Child("Panel").StretchingArea(34, 948, 1057, 1222).Panel();
        page.AddLevel(panel, 968);
        page.stats = [AddStat("smart", 66), AddStat("speed", 316), AddStat("strength", 566), AddStat("health", 816)];
        panel.AddSectionTitle(UIText.Menu("panel_info_character_boosts"), 1186);
        var list = panel.Child("Boosts").StretchingArea(50, 1244, 1025, 912);
        // The width of 1001 is the list's 1025 less 12 of padding on both sides.
        page.BoostViewTemplate = AddBoost(list.ScrollColumn(16, new(12, 6, 12, 12)).Child("Boost").PreferredSize(1001, 350));
        page.ContentScrollView = list.Object.Get<ScrollView>();
        list.FadeAtEnds(InfoPageTemplates.PanelColor);

        // Sets no gain, unlike the alien's page, because InfoPanelCharacter.DescribeStats gives an
        // empty gain for each stat.
        StatLine AddStat(string name, float x)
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
    static void AddSideButtons(InfoPanelCharacter page, TemplateNode area)
    {
        // Starts hidden, until the player presses the info button below.
        var description = area.Child("Description", active: false).At(62, 746, 870, 190).Panel();
        page.DescriptionText = description.Child("Text").Fill(36, 18, 36, 18).Paragraph("", TextStyles.Body with { Size = 36 });
        area.Child("Info").At(952, 600, 130, 130).RoundButton("kit/icons/info").Sounds(UISoundManager.MenuAudio.MenuSlideOut).Calls.Add(page.ToggleInfo);
        page.AddSaleButtons(area, 760, sidePanelStates);
        page.dismissPanelButton.Sounds(UISoundManager.MenuAudio.MenuSlideOut);
    }

    static InfoPanelCharacterBoostView AddBoost(TemplateNode row)
    {
        row.LightPanel();
        var view = row.Add<InfoPanelCharacterBoostView>();
        // LightPanel has to come first, as it gives the row the Image that is looked up here.
        // InfoPanelCharacterBoostView tints it while the boost is locked.
        view.frame = row.Object.Get<Image>()!;
        // Holds just the parts that fade when the boost is locked. The purchase area and the
        // locked reason are children of the row instead, so they keep their full opacity.
        var content = row.Child("Content").Fill();
        view.content = content.Add<CanvasGroup>();
        view.picture = content.Child("Picture").Rect(Anchor.TopLeft, 16, -24, 140, 140).Picture("kit/icons/boost_spark");
        view.LevelLabel = content.Child("Level").Rect(Anchor.TopRight, -30, -16, 220, 64)
            .Text("", TextStyles.Display(38) with { Fill = Color.FromHex("#FFE9A8") }, TextAlign.Right);
        view.TitleLabel = content.Child("Title").Strip(Anchor.Top, 64, -16, 178, 260).Text("", TextStyles.Display(48), TextAlign.Left);
        view.DescriptionLabel = content.Child("Description").Strip(Anchor.Top, 132, -78, 178, 34).Paragraph("", TextStyles.Body with { Size = 34 }, TextAlign.Left);

        // Shares its place with the locked reason below. InfoPanelCharacterBoostView.Refresh shows
        // one or the other, so they don't overlap.
        view.UnlockButtonParent = row.Child("Purchase").Rect(Anchor.TopLeft, 178, -212, 789, 124).UIRect;
        var locked = row.Child("Locked").Rect(Anchor.TopLeft, 178, -230, 789, 84);
        locked.Row(18, Alignment.MiddleLeft);
        locked.Child("Icon").PreferredSize(84, 84).Picture("kit/icons/lock");
        view.LockedReason = locked.Child("Text").Text("", TextStyles.Body with { Size = 40 });
        view.LockedReasonComp = locked.Object;

        // Offsets downwards are negative in this row, so 30 lifts the outcome above the row's top
        // edge.
        var outcome = row.Child("Outcome", active: false).Rect(Anchor.Top, 90, 30, 700, 90).Centered();
        view.outcomeText = outcome.Text("", TextStyles.Display(64));
        view.outcomeBump = outcome.Add<Bump>();
        return view;
    }
}
