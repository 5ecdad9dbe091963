/*
 * Builds the object tree of the alien selection in code and wires its components. Build lays out
 * the background, the rows, the enemy line and two alternative groups of parts, one for the start
 * of a battle and one for a swap, and adds the panel and its heading last, because they take
 * references to what was built before. BuildRow makes the single row that the panel hands to its
 * button pool. The two state machines address objects by name, so the names given to children here
 * must match the paths in the clips.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.BattleUi;

static class AlienSelectionTemplate
{
    /// <summary>
    /// Also the preferred height of the row, so the area for three rows grows with it.
    /// </summary>
    const float RowHeight = 430;

    static readonly Color dusk = Color.FromHex("#1A0F45");

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine panelMachine = new StateMachine("Alien selection")
        .Bool(AlienSelectionPanel.IsFinishedParameter)
        .State("ZoomPortalIn", new Clip(.3f).Fade("", (0, 0), (.15f, 1)).Scale("Rays", (0, .6f), (.3f, 1, Ease.Out))
            .Scale("Title", (0, .6f), (.3f, 1, Ease.Back)).Move("Title", (0, new Vector2(0, 60)), (.3f, 0)))
        .State("ZoomPortalIdle", new Clip(30, loops: true).Fade("", (0, 1)).Turn("Rays", (0, 0), (30, -360, Ease.Linear)))
        .State(AlienSelectionPanel.OutState, new Clip(.25f).Show("Leaving", (0, 1), (.25f, 0)).Fade("", (0, 1), (.25f, 0)).Scale("Rays", (0, 1), (.25f, 1.6f, Ease.In))
            .Move("Title", (0, 0), (.25f, new Vector2(0, 200), Ease.In)))
        .Transition("ZoomPortalIn", "ZoomPortalIdle", duration: 0, Condition.Played())
        .Transition("ZoomPortalIn", AlienSelectionPanel.OutState, duration: 0, Condition.True(AlienSelectionPanel.IsFinishedParameter))
        .Transition("ZoomPortalIdle", AlienSelectionPanel.OutState, duration: 0, Condition.True(AlienSelectionPanel.IsFinishedParameter))
        .Transition(AlienSelectionPanel.OutState, "ZoomPortalIn", duration: 0, Condition.False(AlienSelectionPanel.IsFinishedParameter));

    /// <summary>
    /// A row goes round from AlienAway through AlienPopsIn to AlienHere, and back through one of
    /// two exits. For a chosen row the conditions of both exits hold, and what sets AlienSwells
    /// apart is that it is listed first. A row hidden during its entrance finishes popping in
    /// before it leaves. AlienPopsIn sets scale, position and rotation anew, because the exits end
    /// displaced: at scale 1.22, or turned by -7 degrees and 900 lower.
    /// </summary>
    static readonly StateMachine rowMachine = new StateMachine("Alien to choose")
        .Bool(AlienSelectionPanelButton.IsShownParameter).Bool(AlienSelectionPanelButton.IsChosenParameter)
        .State("AlienAway", new Clip(1).Show("Body", (0, 0)))
        .State("AlienPopsIn", new Clip(.28f).Show("Body", (0, 1)).Fade("Body", (0, 0), (.12f, 1)).Scale("Body", (0, .6f), (.28f, 1, Ease.Back))
            .Move("Body", (0, new Vector2(0, -60)), (.28f, 0)).Turn("Body", (0, 0)))
        .State(AlienSelectionPanelButton.RestingState, new Clip(1).Show("Body", (0, 1)).Fade("Body", (0, 1)).Scale("Body", (0, 1)).Move("Body", (0, 0)))
        .State("AlienFalls", new Clip(.34f).Fade("Body", (0, 1), (.2f, 1), (.34f, 0)).Turn("Body", (0, 0), (.34f, -7, Ease.In))
            .Move("Body", (0, 0), (.08f, new Vector2(0, 24), Ease.Out), (.34f, new Vector2(0, -900), Ease.In)))
        .State("AlienSwells", new Clip(.4f).Scale("Body", (0, 1), (.12f, 1.1f, Ease.Out), (.4f, 1.22f)).Fade("Body", (0, 1), (.25f, 1), (.4f, 0)))
        .Transition("AlienAway", "AlienPopsIn", duration: 0, Condition.True(AlienSelectionPanelButton.IsShownParameter))
        .Transition("AlienPopsIn", AlienSelectionPanelButton.RestingState, duration: 0, Condition.Played())
        .Transition(AlienSelectionPanelButton.RestingState, "AlienSwells", duration: 0,
            Condition.False(AlienSelectionPanelButton.IsShownParameter), Condition.True(AlienSelectionPanelButton.IsChosenParameter))
        .Transition(AlienSelectionPanelButton.RestingState, "AlienFalls", duration: 0, Condition.False(AlienSelectionPanelButton.IsShownParameter))
        .Transition("AlienSwells", "AlienAway", duration: 0, Condition.Played())
        .Transition("AlienFalls", "AlienAway", duration: 0, Condition.Played());

    /// <summary>
    /// Registered under the path constant of the panel, so both sides use the same one.
    /// </summary>
    [Template(AlienSelectionPanel.Template)]
    static void Build(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Screens);
        // In front of the battle's controls, which are in layer 2.
        var depth = node.Add<CameraDepthSorterCanvas>(canvas => canvas.layer = 10);
        var content = node.Child("Content").KeepInSafeArea();
        // Spans the whole content. The panel sets its BlocksRaycasts to cover the battle and reads
        // it back as IsOpen.
        var screen = content.Add<CanvasGroup>();
        content.Add<OnEnablePlayUISoundEffect>(sound => sound.menuAudio = UISoundManager.MenuAudio.MenuSlideIn);
        // Draws nothing and exists for its sound. The ZoomPortalOut clip shows it at 0 and hides
        // it at .25 seconds, so it is enabled once for each exit.
        content.Child("Leaving", active: false).Add<OnEnablePlayUISoundEffect>(sound => sound.menuAudio = UISoundManager.MenuAudio.MenuSlideOut);
        // Opaque, or players could use the selection to look for their next move.
        content.Child("Night").FillScreen(beyondSides: 2).Flat(Palette.Night);
        var sky = content.Child("Dusk").At(0, 0, 1125, 480);
        sky.Add<Gradient>(gradient => (gradient.Top, gradient.Bottom) = (dusk, dusk.WithAlpha(0)));
        // Continues the gradient's top color above the strip, so no edge shows there.
        sky.ExtendToTop(dusk);
        // The centre is at -240 + 1600 / 2 = 560, close to the middle of the 1125 wide strip
        // above, so the turning rays stay centred.
        content.Child("Rays").At(-240, -330, 1600, 1600).Picture("kit/fx/rays").Color = Color.White.WithAlpha(.35f);
        content.Child("Glow").At(-40, -180, 1200, 900).Picture("kit/fx/glow_violet", keepsShape: false).Color = Color.White.WithAlpha(.5f);
        var title = content.Child("Title").At(62, 135, 1000, 110).Text("", TextStyles.ScreenTitle);
        title.UpperCase = true;

        // Three rows of 430 and two gaps of 32 make 1354. From 350 the area thus reaches to 1704,
        // just above the swap's legend at 1712. A change of RowHeight moves that end.
        var room = content.Child("Room").StretchingArea(42, 350, 1041, 3 * RowHeight + 64);
        var rows = room.Child("Rows").Rect(Anchor.Center, 0, 0, 1041, 3 * RowHeight + 64);
        // The rows keep their fixed layout size, and the fitter scales them as a whole to the
        // room.
        room.Add<ScaleToFit>(fitter => fitter.Content = rows.UIRect);
        rows.Column(32, Alignment.UpperCenter);
        // Separate from the outer group: when the panel begins to zoom out, the rows stop being
        // interactable, while the outer group goes on blocking the battle until the zoom has
        // ended.
        var group = rows.Add<CanvasGroup>();
        // The panel uses the parent of this row as the holder of the spawned buttons, so it has to
        // be a direct child of Rows, whose column then arranges them.
        var template = BuildRow(rows.Child("Alien").PreferredSize(1041, RowHeight));
        var (introduction, enemy, enemyType) = BuildEnemyLine(content.Child("Enemy").At(62, 252, 1000, 64));
        var start = content.Child("Start").Fill();
        // Each group has its own legend because the heights differ: 1798 here, but 1712 in a swap,
        // where the keep button begins at 1800.
        BuildLegend(start.Child("Legend").At(62, 1798, 1000, 64));
        var (swap, keepButton) = BuildSwapParts(content);

        // Unscaled, because after a choice the pause is held until ZoomPortalOut has played, and
        // the panel waits for exactly that.
        var animator = content.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (panelMachine, true));
        var panel = node.Add<AlienSelectionPanel>(panel =>
            (panel.templateButton, panel._depthSorter, panel._zoomPortalAnimator, panel._buttonGroup, panel.screenGroup) =
                (template, depth, animator, group, screen));
        // Added once the panel exists. The button needs no condition here, since Cancel itself
        // does nothing while a certain alien must be chosen or the panel is closing.
        keepButton.Calls.Add(panel.Cancel);
        panel.heading = node.Add<AlienSelectionHeading>(heading =>
            (heading.title, heading.startParts, heading.swapParts, heading.enemyIntroduction, heading.enemyName, heading.enemyType) =
                (title, start.Object, swap, introduction, enemy, enemyType));
    }

    /// <summary>Builds the line with the name and type of the enemy that the player's alien will meet.</summary>
    static (Label Introduction, Label Name, Image Type) BuildEnemyLine(TemplateNode enemy)
    {
        // A row layout lets the type icon follow the name, whatever its length.
        // AlienSelectionHeading.Show fills the two texts and the icon.
        enemy.Row(18);
        var introduction = enemy.Child("Word").Text("", new() { Size = 42, Fill = Palette.LightCoral });
        var name = enemy.Child("Name").Text("", TextStyles.Number);
        name.UpperCase = true;
        return (introduction, name, enemy.Child("Type").PreferredSize(64, 64).Picture("kit/icons/type_ember"));
    }

    /// <summary>Builds the line that explains the icons for the aliens' advantages.</summary>
    static void BuildLegend(TemplateNode legend)
    {
        legend.Row(16);
        // Each pair gives an icon and a text key: ("advantage", "strong") becomes
        // kit/icons/advantage and selection_strong. The icons must be the ones that BuildRow
        // assigns for the advantage, or the legend would explain other pictures.
        foreach (var (icon, word) in (ReadOnlySpan<(string, string)>)[("advantage", "strong"), ("neutral", "even"), ("disadvantage", "weak")])
        {
            legend.Child(icon).PreferredSize(64, 64).Picture("kit/icons/" + icon);
            legend.Child(word).Text(UIText.Combat("selection_" + word), TextStyles.Body);
        }
    }

    /// <summary>Builds the parts for a swap during the battle, with a button to keep the current alien.</summary>
    static (SceneObject Parts, Button Keep) BuildSwapParts(TemplateNode content)
    {
        var parts = content.Child("Swap").Fill();
        BuildLegend(parts.Child("Legend").At(62, 1712, 1000, 64));
        // Ends at 1800 + 146 = 1946, which leaves 16 above the subtitle at 1962.
        var keepButton = parts.Child("Keep").At(332, 1800, 460, 146).Button(KitColor.Violet, UIText.Combat("selection_keep_fighting"), "kit/icons/back", size: 42, iconSize: 70);
        parts.Child("Subtitle").At(62, 1962, 1000, 64).Text(UIText.Combat("selection_swap_subtitle"), TextStyles.Label with { Size = 42 });
        return (parts.Object, keepButton);
    }

    /// <summary>Builds the button of an alien.</summary>
    static AlienSelectionPanelButton BuildRow(TemplateNode node)
    {
        // The column places the outer node, so the clips animate this child instead. Moving the
        // node itself would conflict with the layout.
        var body = node.Child("Body").Fill();
        body.Add<CanvasGroup>();
        var panel = body.Child("Panel").Fill();
        var frame = panel.Frame("kit/frames/panel_light");
        // The tint marks rows that can't be chosen, because UpdateForceLocked makes their button
        // non-interactable.
        var button = panel.Add<ObservableButton>(button => (button.Image, button.DisabledTint) = (frame, Color.FromHex("#5A5480")));
        var touches = panel.Add<ButtonListener>();
        var earlyTapFilter = panel.Add<IgnoreEarlyTaps>();
        button.Sounds(UISoundManager.MenuAudio.ButtonSoundPositive);

        var card = panel.Child("Card").Rect(Anchor.TopLeft, 20, -20, 382, 382);
        // No raycast target, like the ability's area further down, so touches land on the frame
        // that belongs to the button.
        card.TierFrame().Picture.RaycastTarget = false;
        var window = card.Child("Window").Rect(Anchor.TopLeft, 19, -19, 344, 286);
        window.Add<RectMask>();
        // The figure is 344 high and its window 286. Raised by 29, it loses 29 at the top and 29
        // at the bottom, and the mask cuts both off.
        var figure = window.Child("Figure").Rect(Anchor.TopLeft, 0, 29, 344, 344);
        // Created after the window, so the alien's info lies over the figure.
        var info = card.Child("Info").Fill();

        var heading = panel.Child("Heading").Rect(Anchor.TopLeft, 434, -26, 460, 80);
        heading.Row(14, Alignment.MiddleLeft);
        var type = heading.Child("Type").PreferredSize(68, 68).Picture("kit/icons/type_gale");
        // Keeps a long name from squeezing the icon. Of the 460 in the row, 68 and the gap of 14
        // leave 378 for the name.
        type.Object.Get<LayoutElement>()!.MinWidth = 68;
        heading.Add<AlienTypeIcon>(sign => sign.picture = type);
        var name = heading.Child("Name").Text("", TextStyles.Display(58), TextAlign.Left);
        name.UpperCase = true;
        var advantage = panel.Child("Advantage").Rect(Anchor.TopLeft, 920, -22, 92, 92).Picture("kit/icons/neutral");

        var cry = panel.Child("BattleCry").Rect(Anchor.TopLeft, 428, -126, 586, 274).Well();
        cry.Object.Get<Image>()!.RaycastTarget = false;
        // ShowBattleCry sets the alpha of this group, which hides the background, icon and words
        // together.
        var group = cry.Add<CanvasGroup>();
        var icon = cry.Child("Icon").Rect(Anchor.TopLeft, 24, -60, 150, 150).Picture("kit/tiles/base_ability1");
        var words = cry.Child("Words").Rect(Anchor.TopLeft, 198, -14, 366, 240);
        words.Column(2, Alignment.MiddleLeft);
        var title = words.Child("Title").Text("", TextStyles.Number, TextAlign.Left);
        var description = words.Child("Description").Paragraph("", TextStyles.Body, TextAlign.Left);

        // Outside the panel and after it, so it lies over the card: 30 to 392 within the card's 20
        // to 402. It starts inactive, and Configure activates it for the alien that already
        // fights, which also locks the button.
        var fightingSign = body.Child("Fighting", active: false).Rect(Anchor.TopLeft, 30, -226, 362, 104);
        fightingSign.Frame("kit/frames/button_teal", cornerScale: .65f).RaycastTarget = false;
        fightingSign.Child("Words").Fill(16, 0, 16, 12).IconAndText(UIText.Combat("selection_fighting"), "kit/icons/tab_play", size: 42, iconSize: 66);

        // Unscaled like the panel's animator, because during a swap the rows appear and leave
        // while the game is paused.
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (rowMachine, true));
        return node.Add<AlienSelectionPanelButton>(alien =>
        {
            (alien.nameText, alien.button, alien.touches, alien.highlightTransform, alien._animator) = (name, button, touches, card.UIRect, animator);
            (alien.spriteHolder, alien.infoHolder, alien.fightingSign, alien.earlyTapFilter) = (figure.UIRect, info.UIRect, fightingSign.Object, earlyTapFilter);
            (alien.advantageImage, alien.advantageSprite) = (advantage, node.Sprite("kit/icons/advantage"));
            (alien.disadvantageSprite, alien.neutralSprite) = (node.Sprite("kit/icons/disadvantage"), node.Sprite("kit/icons/neutral"));
            (alien.battleCryUI, alien.battleCrySprite, alien.battleCryTitle, alien.battleCryDescription) = (group, icon, title, description);
        });
    }
}
