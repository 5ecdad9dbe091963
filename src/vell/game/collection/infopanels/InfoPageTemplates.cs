using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>What the pages about single elements are made of.</summary>
static class InfoPageTemplates
{
    internal const string SaleShown = "DismissActive", DescriptionShown = "DescriptionActive";

    internal static readonly Color SectionColor = Color.FromHex("#A997FF"), PanelColor = Color.FromHex("#2A1E78");
    static readonly Color groundTop = Color.FromHex("#2B1C80"), groundBottom = Color.FromHex("#160E42");
    static readonly CornerColors lilac = CornerColors.Vertical(Color.White, Color.FromHex("#D9C2FF"));
    static readonly Color lilacOutline = Color.FromHex("#2A1060");

    /// <summary>Light around what the page is about, on a ground of its own.</summary>
    /// <param name="y">Where the middle of the light lies.</param>
    public static void InfoBackground(this TemplateNode safe, string glow, float y, Color? top = null)
    {
        var ground = safe.Child("Ground").Fill();
        ground.Transform.SetAsFirstSibling();
        ground.Add<Gradient>(colors => (colors.Top, colors.Bottom, colors.RaycastTarget) = (top ?? groundTop, groundBottom, false));
        ground.ExtendToTop(top ?? groundTop);
        ground.ExtendToBottom(groundBottom);
        var rays = ground.Child("Rays").At(-238, y - 800, 1600, 1600);
        rays.Picture("kit/fx/rays").Color = Color.White.WithAlpha(.45f);
        rays.Add<Spin>(spin => spin.DegreesPerSecond = 3);
        ground.Child("Glow").At(62, y - 500, 1000, 1000).Picture("kit/fx/" + glow).Color = Color.White.WithAlpha(.8f);
    }

    public static Label InfoTitle(this TemplateNode safe, float size = 88, bool isGolden = false)
    {
        var style = isGolden ? TextStyles.ScreenTitle with { Size = size } : TextStyles.Display(size) with { Fill = lilac, OutlineColor = lilacOutline };
        var title = safe.Child("Title").At(180, 206, 765, 110).Text("", style);
        title.UpperCase = true;
        return title;
    }

    /// <summary>The upper half of a fighter's page: its stars and the figure, which can be tapped.</summary>
    public static void Figure<T>(this InfoPanelFighter<T> page, TemplateNode safe, float feet, float size) where T : SelectableItemWrapper, ILevelProvider
    {
        var empty = safe.Child("Stars").At(382, 316, 360, 72);
        empty.Row(0);
        for (int i = 0; i < StarRow.Most; i++) empty.Child("Star").PreferredSize(72, 72).Picture("kit/icons/star_empty");
        var full = safe.Child("FullStars").At(382, 316, 360, 72);
        full.Row(0, Alignment.MiddleLeft);
        for (int i = 0; i < StarRow.Most; i++) full.Child("Star").PreferredSize(72, 72).Picture("kit/icons/star_full");
        page.stars = full.Add<StarRow>();

        safe.Child("Shadow").At(342, feet - 52, 440, 76).Picture("kit/fx/shadow", keepsShape: false);
        page.SpriteArtArea = safe.Child("Figure").At(562 - size / 2, feet + 20 - size, size, size).UIRect;
        var tap = safe.Child("Tap").At(230, 400, 664, feet - 400);
        tap.Add<TouchArea>();
        page.figureTap = tap.Add<Button>(button => button.Moves = false);
    }

    /// <summary>A round button, and what it lets appear: one more tap, elsewhere, before somebody is gone for good.</summary>
    public static void Sale<T>(this InfoPanelFighter<T> page, TemplateNode place, float y, StateMachine beside) where T : SelectableItemWrapper, ILevelProvider
    {
        page.dismissConfirmButtonArea = place.Child("Sale", active: false).At(376, y + 2, 556, 130).UIRect;
        page.dismissPanelButton = place.Child("Sell").At(952, y, 130, 130).RoundButton("kit/icons/sell", KitColor.Coral);
        page.dismissPanelButton.Calls.Add(page.ToggleDismiss);
        page.modalAnimator = place.Add<Animator>(animator => animator.Machine = beside);
    }

    public static StateMachine SidePanelStates(string name) =>
        new StateMachine(name).Bool(SaleShown).Bool(DescriptionShown).ShowWhile("Sale", SaleShown);

    /// <summary>A layer in which a part is there while the parameter is true.</summary>
    public static StateMachine ShowWhile(this StateMachine machine, string part, string parameter) => machine
        .State("Without", new Clip(1).Show(part, (0, 0)))
        .State("With", new Clip(.2f).Show(part, (0, 1)).Scale(part, (0, .6f), (.2f, 1, Ease.Back)))
        .Transition("Without", "With", 0, Condition.True(parameter))
        .Transition("With", "Without", 0, Condition.False(parameter));

    /// <summary>Level and experience, in the head of the page's panel.</summary>
    public static void Level<T>(this InfoPanelFighter<T> page, TemplateNode panel, float y) where T : SelectableItemWrapper, ILevelProvider
    {
        var level = panel.Child("Level").At(76, y, 350, 76).Centered();
        page.levelBump = level.Add<Bump>();
        page.LevelText = level.Text("", TextStyles.Display(56), TextAlign.Left);
        page.LevelText.UpperCase = true;
        var bar = panel.Child("Experience").At(440, y + 6, 600, 64);
        page.xpBar = bar.Bar(KitPanels.BarColor.Xp);
        page.xpText = bar.Child("Text").Fill(30, 0, 30, 0).Text("", TextStyles.Display(38));
        page.xpBarSoundLoop = panel.Resources.Load<AudioClip>("audio/effects/experience_loop");
    }

    public static void Section(this TemplateNode panel, Words title, float y)
    {
        var label = panel.Child("Section").At(76, y, 960, 52).Text(title, TextStyles.Label with { Size = 40, Fill = SectionColor }, TextAlign.Left);
        label.UpperCase = true;
    }
}
