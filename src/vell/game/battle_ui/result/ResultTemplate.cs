/*
 * Lays out the battle result screen and fills the fields of BattleResultPanel with its parts.
 * Build creates the panel first, because the later steps write to it or attach its methods to the
 * video button and to taps. Victory and defeat have a side each, while the gains, the video button
 * and the instruction are shared. The entrance clip finds its parts by path, so the names of
 * children must match it.
 */
using Vell.Framework.Localization;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

static class ResultTemplate
{
    /// <summary>
    /// In the clip below, a first value that is given twice delays a part: ribbons start at .08
    /// seconds, heroes at .12, aliens at .2, the gains at .4 and the tea at .55. The hero of a
    /// defeat uses Ease.Out and so comes to rest without the overshoot of Ease.Back.
    /// </summary>
    const string Safe = "Content/Safe/", Victory = Safe + "Victory/", Defeat = Safe + "Defeat/";

    static readonly Color paleGold = Color.FromHex("#FFE9A8");

    // The keys of clips are (seconds, value).
    static readonly StateMachine machine = SequenceScreens.Machine("Battle result", new Clip(.8f)
        .Scale(Victory + "Ribbon", (0, 0), (.08f, 0), (.34f, 1, Ease.Back)).Scale(Defeat + "Ribbon", (0, 0), (.08f, 0), (.34f, 1, Ease.Back))
        .Move(Victory + "Hero", (0, new Vector2(-700, 0)), (.12f, new Vector2(-700, 0)), (.45f, Vector2.Zero, Ease.Back))
        .Move(Defeat + "Hero", (0, new Vector2(-700, 0)), (.12f, new Vector2(-700, 0)), (.45f, Vector2.Zero, Ease.Out))
        .Move(Victory + "Alien", (0, new Vector2(700, 0)), (.2f, new Vector2(700, 0)), (.53f, Vector2.Zero, Ease.Back))
        .Move(Defeat + "Alien", (0, new Vector2(700, 0)), (.2f, new Vector2(700, 0)), (.53f, Vector2.Zero, Ease.Back))
        .Scale(Defeat + "Tea", (0, 0), (.55f, 0), (.8f, 1, Ease.Back))
        .Scale(Safe + "Gains", (0, 0), (.4f, 0), (.68f, 1, Ease.Back)));

    [Template(BattleResultPanel.Template)]
    static void Build(TemplateNode node)
    {
        var panel = node.SequenceScreen<BattleResultPanel>(out var content, machine);
        content.Child("Sky").Sky();
        var safe = content.Child("Safe").KeepInSafeArea();
        // Both sides fill the same area and start inactive, so neither is seen until it is
        // switched on.
        panel.VictoryInfo = BuildVictorySide(safe.Child("Victory", active: false).Fill());
        panel.DefeatInfo = BuildDefeatSide(safe.Child("Defeat", active: false).Fill());
        BuildGains(safe.Child("Gains").At(40, 1172, 1045, 576).Centered(), panel);
        panel.canvasGroup = content.Object.Get<CanvasGroup>()!;
        BuildVideoButton(safe.Child("Double").At(152, 1796, 820, 164), panel);
        AddShade(safe, 192, 1960, 740, 170);
        panel.InstructionText = safe.Child("Instruction").At(82, 1980, 960, 130).Text("", TextStyles.OnPicture with { Size = 52, Fill = paleGold });
        panel.InstructionText.UpperCase = true;
        // A child of the node, not of the content, so fading the content's CanvasGroup leaves the
        // flying coins as they are.
        node.Child("Flight").CoinFlight();
        panel.Overlay = content.Child("Overlay").Fill().Flat(Color.White.WithAlpha(0));
        // The overlay covers the content and would otherwise take the taps that are meant for what
        // lies below it.
        panel.Overlay.RaycastTarget = false;
        panel.ground = content.SpeedUpOnTap(panel, panel.AdvanceResultPanel);
    }

    static BattleResultPanelInfo BuildVictorySide(TemplateNode side)
    {
        var rays = side.Child("Rays").At(-240, 80, 1600, 1600);
        rays.Picture("kit/fx/rays").Color = Color.White.WithAlpha(.75f);
        rays.Add<Spin>();
        AddGlow(side, "amber", 60, 330, 1000, 1000, .75f);
        // The calls run from left to right, so the hero is added first and the alien stands in
        // front. BuildDefeatSide does it the other way round.
        var (hero, alien) = (AddFigure(side, "Hero", 330, 1142, 1.26f, 440), AddFigure(side, "Alien", 800, 1120, 1.06f, 420));
        AddRibbon(side, "ribbon_victory", "panel_battleresult_title_win", TextStyles.Victory);
        return side.Add<BattleResultPanelInfo>(info => (info.isVictory, info.hero, info.alien) = (true, hero, alien));
    }

    static BattleResultPanelInfo BuildDefeatSide(TemplateNode side)
    {
        AddGlow(side, "violet", -140, 180, 1400, 1200, .9f);
        AddGlow(side, "amber", 262, 610, 620, 620, .55f);
        var (alien, hero) = (AddFigure(side, "Alien", 838, 1110, 1, 400), AddFigure(side, "Hero", 292, 1130, 1.2f, 440));
        alien.FlipX = true;
        side.Child("TeaShadow").At(470, 1080, 200, 44).Picture("kit/fx/shadow", keepsShape: false);
        side.Child("Tea").At(474, 916, 196, 196).Centered().Picture("kit/icons/tea");
        AddShade(side, 20, 1716, 1085, 210);
        var comfort = side.Child("Comfort").At(152, 1760, 820, 130).Paragraph(UIText.Menu(BattleResultPanelInfo.ComfortingTip), TextStyles.OnPicture with { Size = 44 });
        AddRibbon(side, "ribbon_defeat", "panel_battleresult_title_lose", TextStyles.Defeat with { Size = 92 });
        // Only this side has a tip, and only the victory side sets isVictory.
        return side.Add<BattleResultPanelInfo>(info => (info.hero, info.alien, info.tip) = (hero, alien, comfort.Get<LocalizedText>()));
    }

    /// <summary>Builds the button for the video. Its text is followed by what the video brings, with a line for each currency.</summary>
    static void BuildVideoButton(TemplateNode button, BattleResultPanel panel)
    {
        panel.rewardVideoButton = button.EmptyButton(KitColor.Teal, out var face);
        panel.rewardVideoButton.Calls.Add(panel.ViewedRewardVideo); // Offers the video.
        face.IconAndText(UIText.Menu("panel_battleresult_double"), "kit/icons/ad_video", size: 60, iconSize: 104);
        face.Object.Get<LineLayout>()!.Spacing = 24;
        panel.rewardVideoCurrencyRewardText = face.Child("Reward").Text("", TextStyles.Number with { Fill = paleGold }, TextAlign.Right);
    }

    /// <summary>Darkens the planets behind a line of text.</summary>
    static void AddShade(TemplateNode node, float x, float y, float width, float height) =>
        node.Child("Shade").At(x, y, width, height).Picture("kit/fx/shadow", keepsShape: false);

    static void AddGlow(TemplateNode side, string color, float x, float y, float width, float height, float alpha) =>
        side.Child("Glow" + color).At(x, y, width, height).Picture("kit/fx/glow_" + color, keepsShape: false).Color = Color.White.WithAlpha(alpha);

    static void AddRibbon(TemplateNode side, string picture, string title, TextStyle style)
    {
        var band = side.Child("Ribbon").At(122, 196, 880, 236).Centered();
        band.Picture("kit/frames/" + picture);
        band.Child("Title").Fill(154, 30, 154, 66).Text(UIText.Menu(title), style).UpperCase = true;
    }

    /// <summary>Adds a figure. The position is that of its feet, because on low screens the panel reaches up to them.</summary>
    static SkeletonGraphic AddFigure(TemplateNode side, string name, float x, float y, float scale, float shadow)
    {
        // Shadow and figure hang on this point, so the entrance moves them together. The figure
        // gets its scale and first animation here, but no skeleton data.
        var feet = side.Child(name).At(x, y, 0, 0);
        feet.Child("Shadow").Rect(Anchor.Center, 0, 0, shadow, 84).Picture("kit/fx/shadow", keepsShape: false);
        return feet.Child("Figure").Rect(Anchor.Center).Add<SkeletonGraphic>(figure => (figure.Scale, figure.FirstAnimation) = (scale, ""));
    }

    /// <summary>Builds the box with the aliens, their experience, and the currencies below them.</summary>
    static void BuildGains(TemplateNode gains, BattleResultPanel panel)
    {
        gains.Panel();
        panel.gains = gains.UIRect;
        // At takes positions on the whole screen, even inside the box. The box starts at (40,
        // 1172) and this row at (72, 1204), which makes a margin of 32.
        var aliens = gains.Child("Aliens").At(72, 1204, 981, 424);
        aliens.Row(13);
        panel.expAreaHandle = aliens.Object;
        // Three holders of 318 with gaps of 13 take 980 of the 981 units. They start empty and
        // inactive.
        for (int i = 0; i < 3; i++) panel.torkExpVisuzlicerHolders.Add(aliens.Child("Alien" + i, active: false).PreferredSize(318, 424).Transform);
        // The one card that is built stays inactive as a template. It fills its parent, so inside
        // a holder it has the holder's size.
        panel.torkExpVisualizerTemplate = ResultCardTemplate.Build(gains.Child("Alien", active: false).Fill());

        var currencies = gains.Child("Currencies").At(72, 1642, 981, 92);
        currencies.Row(60);
        // Also a template. With gaps of 60, three counters of 270 take 930 of the 981 units, and a
        // fourth wouldn't fit.
        var counter = currencies.Child("Currency").PreferredSize(270, 92);
        var icon = counter.Child("Icon").Rect(Anchor.Left, 0, 0, 88, 88).Picture("kit/icons/currency_basic");
        var text = counter.Child("Text").Fill(102, 0, 0, 4).Text("", TextStyles.Display(60), TextAlign.Left);
        // The burst sits at 44, the middle of the icon, which is 88 wide. Done starts inactive and
        // lies over the beginning of the text.
        panel.coinRewardCompTemplate = counter.CoinCounter(
            text, [icon], counter.Child("Done", active: false).Rect(Anchor.Left, 106, 0, 70, 70), counter.Child("Burst").Rect(Anchor.Left, 44, 0));
    }
}
