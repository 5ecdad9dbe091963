/*
 * Builds the map screen as a tree of nodes and connects it to the components that run it. Build
 * creates the visible parts first, then the animator and the ProgressionMapPanel that receive
 * them, and last the button calls and hints that need the finished panel. The other methods each
 * build one section, such as the tips, a team or a zone indicator, and most return the component
 * that controls it. The state machine finds its targets by path, so the names of the nodes are
 * part of the contract between the clips and the tree.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.WorldMap;

/// <summary>
/// The state machine's first layer runs Off, In, Raised, Out and back to Off. In and Out can't be
/// interrupted: if the focus is lost during In, the clip still plays its .28 seconds and reaches
/// Raised before Out begins. Likewise, a focus gained during Out passes through Off first. The
/// second layer reacts to the hidden parameter alone, so the screen can dive without losing its
/// focus.
/// </summary>
static class MapPanelTemplates
{
    /// <summary>"Bout" is the panel about the selected node, and "Breadcrumb" the distance to the next reward.</summary>
    static readonly StateMachine panelStates = new StateMachine("Map panel")
        .Bool(ProgressionMapPanel.IsFocusedParameter).Bool(ProgressionMapPanel.IsHiddenParameter)
        .State("ProgressionMapPanelOff", new Clip(1).Show("Safe/Bout", (0, 0)).Show("Safe/Breadcrumb", (0, 1)).Show("Safe/Tips", (0, 1)))
        .State("ProgressionMapPanelIn", new Clip(.28f).Show("Safe/Bout", (0, 1)).Fade("Safe/Bout", (0, 0), (.14f, 1))
            .Move("Safe/Bout", (0, new Vector2(0, -120)), (.28f, 0, Ease.Back)).Scale("Safe/Bout", (0, .85f), (.28f, 1, Ease.Back))
            .Scale("Safe/Bout/Battle", (0, .4f), (.1f, .4f), (.28f, 1, Ease.Back)).Show("Safe/Breadcrumb", (0, 0)).Show("Safe/Tips", (0, 0)))
        .State(ProgressionMapPanel.RaisedState, new Clip(1).Show("Safe/Bout", (0, 1)).Fade("Safe/Bout", (0, 1)).Move("Safe/Bout", (0, 0)).Scale("Safe/Bout", (0, 1))
            .Scale("Safe/Bout/Battle", (0, 1)).Show("Safe/Breadcrumb", (0, 0)).Show("Safe/Tips", (0, 0)))
        .State("ProgressionMapPanelOut", new Clip(.16f).Fade("Safe/Bout", (0, 1), (.16f, 0, Ease.In)).Move("Safe/Bout", (0, 0), (.16f, new Vector2(0, -120), Ease.In)))
        .Transition("ProgressionMapPanelOff", "ProgressionMapPanelIn", duration: 0, Condition.True(ProgressionMapPanel.IsFocusedParameter))
        .Transition("ProgressionMapPanelIn", ProgressionMapPanel.RaisedState, duration: 0, Condition.Played())
        .Transition(ProgressionMapPanel.RaisedState, "ProgressionMapPanelOut", duration: 0, Condition.False(ProgressionMapPanel.IsFocusedParameter))
        .Transition("ProgressionMapPanelOut", "ProgressionMapPanelOff", duration: 0, Condition.Played())
        .NextLayer()
        // The panel is "dived", which means hidden, while another screen is in front of it.
        .State("Surface", new Clip(.3f).Fade("Safe", (0, 1)).Show("Cover", (0, 0)))
        .State("Dived", new Clip(.3f).Fade("Safe", (0, 0)).ShowThroughout("Cover"))
        .Transition("Surface", "Dived", duration: .2f, Condition.True(ProgressionMapPanel.IsHiddenParameter))
        .Transition("Dived", "Surface", duration: .2f, Condition.False(ProgressionMapPanel.IsHiddenParameter));

    /// <summary>
    /// The clips address "Safe", "Cover", "Safe/Bout", "Safe/Bout/Battle", "Safe/Breadcrumb" and
    /// "Safe/Tips". Renaming or moving one of these nodes requires the same change in the paths
    /// above.
    /// </summary>
    [Template(ProgressionMapPanel.Template)]
    static void Build(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Screens);
        // Screens in front don't take touches while they appear and disappear. Without this cover the map would get them.
        node.Child("Cover", active: false).FillScreen().Add<TouchArea>();
        var safe = node.Child("Safe").KeepInSafeArea();
        // This group has two users: the second layer's clips fade "Safe" through its alpha, and
        // the panel receives it as its interactionGroup. The cover is a sibling of "Safe", not a
        // child, so it stays out of both.
        var screenGroup = safe.Add<CanvasGroup>();
        var garland = safe.Child("Garland", active: false).At(0, 322, 1125, 210);
        garland.Picture("kit/fx/garland", keepsShape: false);
        var title = safe.Child("Title").At(232, 206, 660, 152).Panel();
        var heading = title.Child("Heading").Strip(Anchor.Top, 84, -8, 30, 30);
        heading.Row(6);
        var icon = heading.Child("Icon", active: false).PreferredSize(84, 84).Picture("kit/planets/canyon_small");
        // The minimum equals the preferred width, so a long planet name can't squeeze the icon in
        // the row.
        icon.Object.Get<LayoutElement>()!.MinWidth = 84;
        var name = heading.Child("Name").Text("", TextStyles.Display(62) with { Fill = TextStyles.TitleGold });
        name.UpperCase = true;
        var progress = title.Child("Progress").Strip(Anchor.Bottom, 56, 12, 26, 26).Text("", TextStyles.Label);

        // The two mirror each other: 845 + 240 ends at 1085, which leaves the same 40 units to the
        // garland's width of 1125 as the left one has.
        var (next, previous) = (AddZoneIndicator(safe, "Next", 845, pointsRight: true), AddZoneIndicator(safe, "Previous", 40, pointsRight: false));
        var indicators = node.Add<WorldMapAdvanceZoneIndicatorController>(controller => (controller.nextZoneIndicator, controller.previousZoneIndicator) = (next, previous));
        var unlockSteps = safe.Child("Ways");
        unlockSteps.Add<OnNextZoneUnlockedDispatcher>();
        // Unlocking opens the way forward, so this step gets the next indicator and not the
        // previous one.
        unlockSteps.Add<OnActionSetAdvanceZoneIndicatorUnlocked>(step => step.zoneIndicator = next);

        var breadcrumb = safe.Child("Breadcrumb").At(182, 2012, 760, 120);
        breadcrumb.Frame("kit/frames/pill").RaycastTarget = false;
        // The clips switch this node on and off, while its alpha is left to whoever holds the
        // group, here the panel. It starts transparent, so being switched on doesn't make it
        // visible yet.
        var breadcrumbGroup = breadcrumb.Add<CanvasGroup>(group => (group.Alpha, group.BlocksRaycasts) = (0, false));
        var nextPrize = breadcrumb.Child("Present").Rect(Anchor.Left, 18, 8, 124, 124).Picture("kit/icons/crystal_bright");
        var distance = breadcrumb.Child("Text").Fill(150, 0, 40, 0).Text("", TextStyles.Body);

        var tips = AddTips(safe.Child("Tips").At(62, 1996, 1000, 150));
        // Starts inactive like in the Off state, so the window doesn't flash up before a node is
        // focused.
        var window = safe.Child("Bout", active: false).At(30, 1560, 1065, 610).Centered();
        window.Frame("kit/frames/modal");
        // Gives the window one common alpha for the clips that fade "Safe/Bout" as a whole.
        window.Add<CanvasGroup>();
        var number = window.Child("Number").Strip(Anchor.Top, 40, -11, 160, 160).Text("", TextStyles.Body with { Size = 34, Fill = Color.White });
        var opponent = window.Child("Opponent").Strip(Anchor.Top, 56, -45, 160, 160).Text("", TextStyles.Display(44));
        opponent.UpperCase = true;
        var frame = window.Child("Frame").Rect(Anchor.TopRight, -20, 44, 150, 150);
        frame.Picture("kit/frames/queue_slot");
        // A radius of 56 is half of 112, which makes the face a circle.
        var face = frame.Child("Face").Rect(Anchor.Center, 0, 0, 112, 112).Add<RawImage>(image => (image.CornerRadius, image.RaycastTarget) = (56, false));
        window.Child("Team").Rect(Anchor.TopLeft, 36, -116, 460, 50)
            .Text(UIText.Menu("panel_progressionmap_team"), TextStyles.Body with { Fill = Color.FromHex("#FFD27A"), Size = 36 }, TextAlign.Left);
        window.Child("Enemy").Rect(Anchor.TopLeft, 562, -116, 460, 50)
            .Text(UIText.Menu("panel_progressionmap_enemy"), TextStyles.Body with { Fill = Palette.LightCoral, Size = 36 }, TextAlign.Left);
        // The left cards span 34 to 504 and the right ones 562 to 1032, so both teams fit into the
        // window's 1065 units with a gap of 58 between them.
        var (left, right) = (AddTeam(window, 34), AddTeam(window, 562));
        window.Child("Prizes").Rect(Anchor.TopLeft, 36, -400, 400, 46).Text(UIText.Menu("panel_progressionmap_rewards"), TextStyles.Label with { Size = 36 }, TextAlign.Left);
        var prizes = AddPrizes(window.Child("PrizeRow").Rect(Anchor.TopLeft, 30, -442, 324, 140));
        var equipNode = window.Child("Equip").Rect(Anchor.TopLeft, 354, -424, 190, 158);
        var equipButton = equipNode.EmptyButton(KitColor.Violet, out var equipFace);
        equipFace.Child("Icon").Rect(Anchor.Center, 0, 0, 88, 88).Picture("kit/icons/tab_team");
        // MapHints reads this highlight: its hand appears while the highlight is active, the panel
        // is raised and the button is usable.
        var equipHighlight = equipNode.Highlight(active: false);
        var equipPoint = equipNode.Child("Pointer").Rect(Anchor.Center, 0, 30, 20, 20);
        var battle = window.Child("Battle").Rect(Anchor.TopLeft, 564, -424, 466, 158);
        var button = battle.Button(KitColor.Amber, UIText.Menu("panel_progressionmap_battle"), size: 66).Sounds(UISoundManager.MenuAudio.TapBattle);
        // Besides marking the button, its active state tells MapHints to point a hand at it once
        // the panel is raised.
        var highlight = battle.Highlight(active: false);

        var animator = node.Add<Animator>(animator => animator.Machine = panelStates);
        // Everything assigned in here has to exist already, which is why the panel comes after its
        // parts and its animator.
        var map = node.Add<ProgressionMapPanel>(map =>
        {
            (map.PanelAnimator, map.ZoneIndicators, map.rewardsVisualizer) = (animator, indicators, prizes);
            (map.zoneNameText, map.progressText, map.battleTitleText, map.opponentText, map.opponentFace) = (name, progress, number, opponent, face);
            (map.breadcrumbText, map.breadcrumbCanvasGroup, map.breadcrumbPicture) = (distance, breadcrumbGroup, nextPrize);
            (map.leftSideCharacters, map.rightSideCharacters) = (left, right);
            (map.battleButton, map.battleHighlight, map.garland) = (button, highlight, garland.Object);
            (map.equipButton, map.equipHighlight, map.interactionGroup) = (equipButton, equipHighlight, screenGroup);
        });
        (map.tips, map.zoneSpriteArea) = (tips, icon);
        // The button was built before the panel, so its call can be added no earlier than here.
        button.Calls.Add(map.ToBattle);
        equipButton.Calls.Add(map.DiveToEquip);
        // The points have no size because they serve as positions. The hand moves from x 900 to
        // 240, to the left, as a player does to pull the next planet in from the right; swapping
        // them would show the opposite gesture.
        var (start, end) = (safe.Child("SwipeStart").At(900, 980, 0, 0).UIRect, safe.Child("SwipeEnd").At(240, 980, 0, 0).UIRect);
        node.Add<MapHints>(hints => (hints.panel, hints.swipe, hints.equipPointyLocation) = (map, [start, end], equipPoint.UIRect));
        var options = safe.Child("Options").Rect(Anchor.TopRight, -40, -62, 120, 120);
        options.RoundButton("kit/icons/settings").Calls.Add(map.OpenOptions);
        options.ExtendTouchArea(20, 20);
        // The node is a mere point, and the menu's parts are placed by offsets from it.
        AddDebugMenu(safe.Child("Debug").At(940, 244, 0, 0));
    }

    /// <summary>
    /// Current and Next fill the same masked view, so a tip that slides out of it is cut off at the
    /// edge. Waiting lies outside the mask but is inactive, so what is kept there stays unseen.
    /// </summary>
    static MapTips AddTips(TemplateNode node)
    {
        node.Frame("kit/frames/pill").RaycastTarget = false;
        var group = node.Add<CanvasGroup>(group => (group.Alpha, group.BlocksRaycasts) = (0, false));
        var view = node.Child("View").Fill(40, 4, 40, 8);
        view.Add<RectMask>();
        var (current, next, waiting) = (view.Child("Current").Fill(), view.Child("Next").Fill(), node.Child("Waiting", active: false).Fill());
        var window = node.Add<SequencedInfoWindow>(window =>
            (window.CurrentWindowHandle, window.NextWindowHandle, window.WindowRepo) = (current.UIRect, next.UIRect, waiting.UIRect));
        // Inactive, so that this page doesn't show over the view by itself; MapTips receives it as
        // TipComp.
        var page = node.Child("Tip", active: false).Fill();
        var text = page.Child("Text").Fill(20, 0, 20, 0).Text("", TextStyles.Body);
        text.Wrap = true;
        return node.Add<MapTips>(tips => (tips.TipsWindow, tips.TipComp, tips.tipsCanvasGroup) = (window, page.UIRect, group));
    }

    /// <summary>Adds the developers' menu beside the title.</summary>
    static void AddDebugMenu(TemplateNode node)
    {
        var list = node.Child("List").Rect(Anchor.TopLeft, -270, -90, 420, 460);
        list.Panel();
        // Four commands of 106 with three gaps of 6 take 442 of the 460 units. A fifth would need
        // a taller list.
        list.Column(6);
        var menu = node.Add<ProgressionMapDebugMenu>(menu => menu.dropDownPanelRoot = list.Object);
        node.Child("Open").Rect(Anchor.TopLeft, -8, 0, 74, 74).RoundButton("kit/icons/settings").Calls.Add(menu.OnPressToggleMenu);
        AddCommand("Win battle", menu.OnButtonComplete);
        AddCommand("Unlock planet", menu.OnPressUnlockZone);
        AddCommand("Lock planet", menu.OnPressLockZone);
        AddCommand("Win planet", menu.OnPressCompleteZone);

        // The name is both the node's name and the caption, and it is plain text instead of a
        // UIText entry.
        void AddCommand(string name, Action command) => list.Child(name).PreferredSize(400, 106).Button(KitColor.Violet, name, size: 36).Calls.Add(command);
    }

    /// <summary>
    /// Places three cards 160 apart, each 150 wide, so there are 10 units between them. The array
    /// runs from left to right, and the panel addresses the cards by that order.
    /// </summary>
    static ProgressionMapPanelCharacterComp[] AddTeam(TemplateNode window, float x) => [.. Enumerable.Range(0, 3).Select(i =>
    {
        var card = window.Child("Alien").Rect(Anchor.TopLeft, x + i * 160, -170, 150, 196);
        var frame = card.TierFrame();
        frame.Picture.SliceScale = .625f;
        frame.Picture.RaycastTarget = false;
        var face = card.Child("Face").Rect(Anchor.Top, 0, -14, 120, 124).Add<RawImage>(image => (image.CornerRadius, image.RaycastTarget) = (13, false));
        var foot = card.Child("Level").Strip(Anchor.Bottom, 40, 10);
        foot.Row(7);
        // The word comes from a localization key, so it is kept apart from the number, which the
        // card's component receives as its level.
        foot.Child("Word").Text("", TextStyles.Display(30)).Localized("panel_selection_level_short");
        var level = foot.Child("Number").Text("", TextStyles.Display(30));
        var type = card.Child("Type").Rect(Anchor.TopRight, 10, 10, 58, 58).Picture("kit/icons/type_ember");
        var name = card.Child("Name").Rect(Anchor.Bottom, 0, -34, 146, 34).Text("", TextStyles.Body with { Size = 28 });
        return card.Add<ProgressionMapPanelCharacterComp>(alien =>
            (alien.frame, alien.face, alien.alienNameText, alien.level, alien.type) = (frame, face, name, level, type));
    })];

    /// <summary>
    /// Builds three prize slots that start transparent, so a slot without a prize leaves no empty
    /// picture behind.
    /// </summary>
    static ProgressionMapLotteryRewardsVisualizer AddPrizes(TemplateNode row)
    {
        var avatars = new ProgressionMapLotteryAvatar[3];
        for (int i = 0; i < avatars.Length; i++)
        {
            // The slots start at 0, 108 and 216; the last ends at 322, just inside the row's 324
            // units.
            var prize = row.Child("Prize").Rect(Anchor.TopLeft, i * 108, 0, 106, 140);
            var group = prize.Add<CanvasGroup>(group => (group.Alpha, group.BlocksRaycasts) = (0, false));
            var picture = prize.Child("Picture").Rect(Anchor.Top, 0, 0, 98, 98);
            var chance = prize.Child("Chance").Strip(Anchor.Bottom, 46).Text("", TextStyles.Display(34));
            avatars[i] = prize.Add<ProgressionMapLotteryAvatar>(avatar => (avatar.spriteArea, avatar.chanceText, avatar.canvasGroup) = (picture.UIRect, chance, group));
        }
        return row.Add<ProgressionMapLotteryRewardsVisualizer>(prizes =>
        {
            prizes.avatars = avatars;
            (prizes.premiumCurrencySprite, prizes.basicCurrencySprite) = (new("Resources/kit/icons/currency_premium"), new("Resources/kit/icons/currency_basic"));
        });
    }

    static GRBWorldMapAdvanceZoneIndicator AddZoneIndicator(TemplateNode safe, string name, float x, bool pointsRight)
    {
        var indicatorNode = safe.Child(name).At(x, 880, 240, 160);
        // The group doesn't take touches, even when visible. The indicator's IsOpenAt compares the
        // pixel with its rectangle instead, so drags on the map pass through the arrows.
        var group = indicatorNode.Add<CanvasGroup>(group => (group.Alpha, group.BlocksRaycasts) = (0, false));
        // The indicator has sounds for indexes 0 to 2, so a fourth arrow would fill silently.
        var arrows = new GRBWorldMapAdvanceZoneArrow[3];
        for (int i = 0; i < arrows.Length; i++)
        {
            // Arrows fill in index order, so index 0 must be at the tail. Pointing right, they sit
            // at -66, 0 and 66; pointing left, at 66, 0 and -66, and the filling runs in the
            // pointing direction both times.
            var arrow = indicatorNode.Child("Arrow").Rect(Anchor.Center, (i - 1) * (pointsRight ? 66 : -66), 0, 110, 110);
            var fill = arrow.Picture(pointsRight ? "kit/icons/chevron_right" : "kit/icons/chevron_left");
            // Must be set before the arrow initializes, because the arrow takes the image's colour
            // at that moment as its idle colour.
            fill.Color = Color.FromHex("#6A5CB0");
            arrows[i] = arrow.Add<GRBWorldMapAdvanceZoneArrow>(part => part.imageFill = fill);
        }
        // The lock starts visible to match IsLocked, which starts as true. SetLocked returns early
        // when nothing changes, so a lock hidden here would stay hidden on a way that is locked
        // from the start.
        var lockIcon = indicatorNode.Child("Lock").Rect(Anchor.Center, 0, -6, 104, 104);
        lockIcon.Picture("kit/icons/lock");
        return indicatorNode.Add<GRBWorldMapAdvanceZoneIndicator>(indicator =>
            (indicator.canvasGroup, indicator.arrows, indicator.lockImage) = (group, arrows, lockIcon.Object));
    }
}
