using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>The common parts of the info pages about single elements.</summary>
static class InfoPageTemplates
{
    /// <summary>The animator's parameters that show the button for the sale, and the description.</summary>
    internal const string SaleShown = "DismissActive", DescriptionShown = "DescriptionActive";

    internal static readonly Color SectionColor = Color.FromHex("#A997FF"), PanelColor = Color.FromHex("#2A1E78");
    static readonly Color groundTop = Color.FromHex("#2B1C80"), groundBottom = Color.FromHex("#160E42");
    static readonly CornerColors lilac = CornerColors.Vertical(Color.White, Color.FromHex("#D9C2FF"));
    static readonly Color lilacOutline = Color.FromHex("#2A1060");

    /// <summary>Adds the page's background, with light behind the element.</summary>
    /// <param name="y">The vertical centre of the light, from the top.</param>
    public static void InfoBackground(this TemplateNode safeArea, string glow, float y, Color? top = null)
    {
        var background = safeArea.Child("Ground").Fill();
        background.Transform.SetAsFirstSibling();
        background.Add<Gradient>(colors => (colors.Top, colors.Bottom, colors.RaycastTarget) = (top ?? groundTop, groundBottom, false));
        background.ExtendToTop(top ?? groundTop);
        background.ExtendToBottom(groundBottom);
        var rays = background.Child("Rays").At(-238, y - 800, 1600, 1600);
        rays.Picture("kit/fx/rays").Color = Color.White.WithAlpha(.45f);
        rays.Add<Spin>(spin => spin.DegreesPerSecond = 3);
        background.Child("Glow").At(62, y - 500, 1000, 1000).Picture("kit/fx/" + glow).Color = Color.White.WithAlpha(.8f);
    }

    public static Label InfoTitle(this TemplateNode safeArea, float size = 88, bool isGolden = false)
    {
        var style = isGolden ? TextStyles.ScreenTitle with { Size = size } : TextStyles.Display(size) with { Fill = lilac, OutlineColor = lilacOutline };
        var title = safeArea.Child("Title").At(180, 206, 765, 110).Text("", style);
        title.UpperCase = true;
        return title;
    }

    /// <summary>Adds the upper half of a fighter's page: its stars and the figure, which reacts to taps.</summary>
    public static void AddFigure<T>(this InfoPanelFighter<T> page, TemplateNode safeArea, float feetY, float size) where T : SelectableItemWrapper, ILevelProvider
    {
        var emptyStars = safeArea.Child("Stars").At(382, 316, 360, 72);
        emptyStars.Row(0);
        for (int i = 0; i < StarRow.MaxStars; i++) emptyStars.Child("Star").PreferredSize(72, 72).Picture("kit/icons/star_empty");
        var fullStars = safeArea.Child("FullStars").At(382, 316, 360, 72);
        fullStars.Row(0, Alignment.MiddleLeft);
        for (int i = 0; i < StarRow.MaxStars; i++) fullStars.Child("Star").PreferredSize(72, 72).Picture("kit/icons/star_full");
        page.stars = fullStars.Add<StarRow>();

        safeArea.Child("Shadow").At(342, feetY - 52, 440, 76).Picture("kit/fx/shadow", keepsShape: false);
        page.SpriteArtArea = safeArea.Child("Figure").At(562 - size / 2, feetY + 20 - size, size, size).UIRect;
        var tapArea = safeArea.Child("Tap").At(230, 400, 664, feetY - 400);
        tapArea.Add<TouchArea>();
        page.figureTap = tapArea.Add<Button>(button => button.Moves = false);
    }

    /// <summary>Adds the area of the button that sells, and a round button that reveals it: a sale takes two taps in different places, because it can't be undone.</summary>
    public static void AddSaleButtons<T>(this InfoPanelFighter<T> page, TemplateNode area, float y, StateMachine states) where T : SelectableItemWrapper, ILevelProvider
    {
        page.dismissConfirmButtonArea = area.Child("Sale", active: false).At(376, y + 2, 556, 130).UIRect;
        page.dismissPanelButton = area.Child("Sell").At(952, y, 130, 130).RoundButton("kit/icons/sell", KitColor.Coral);
        page.dismissPanelButton.Calls.Add(page.ToggleDismiss);
        page.modalAnimator = area.Add<Animator>(animator => animator.Machine = states);
    }

    public static StateMachine SidePanelStates(string name) =>
        new StateMachine(name).Bool(SaleShown).Bool(DescriptionShown).ShowWhile("Sale", SaleShown);

    /// <summary>Adds a layer in which a part is visible while the parameter is true.</summary>
    public static StateMachine ShowWhile(this StateMachine machine, string part, string parameter) => machine
        .State("Without", new Clip(1).Show(part, (0, 0)))
        .State("With", new Clip(.2f).Show(part, (0, 1)).Scale(part, (0, .6f), (.2f, 1, Ease.Back)))
        .Transition("Without", "With", duration: 0, Condition.True(parameter))
        .Transition("With", "Without", duration: 0, Condition.False(parameter));

    /// <summary>Adds the level and the experience bar at the top of the page's panel.</summary>
    public static void AddLevel<T>(this InfoPanelFighter<T> page, TemplateNode panel, float y) where T : SelectableItemWrapper, ILevelProvider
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

    public static void AddSectionTitle(this TemplateNode panel, UIText title, float y)
    {
        var label = panel.Child("Section").At(76, y, 960, 52).Text(title, TextStyles.Label with { Size = 40, Fill = SectionColor }, TextAlign.Left);
        label.UpperCase = true;
    }
}
