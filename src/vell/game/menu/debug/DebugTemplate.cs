/*
 * Builds the debug panel as a scrolling column: a list of buttons at the top and two figures lower
 * down. Debug creates the panel component first and then binds each row's button to one of its
 * methods, with a fixed amount for the currencies. AddRow derives a row's place from its index, so
 * the indices must be unique and without gaps.
 */
namespace Vell.Game.Menu;

static class DebugTemplate
{
    [Template(DebugDepthPanel.Template)]
    static void Debug(TemplateNode node)
    {
        var panel = node.DepthScreen<DebugDepthPanel>(out var safeArea, out var body);
        safeArea.ScreenTitle("The workshop", "Only in test builds");
        var rows = body.ScrollBody(0, above: 24).Child("Rows").PreferredSize(ScreenInfo.CanvasWidth, 1922);
        // The height has to suit the number of rows. A row with index 7 would sit at -1450 and,
        // being 184 high, reach past 1492.
        var list = rows.Child("Panel").Rect(Anchor.Top, 0, 0, 1041, 1492).Panel();
        AddRow(list, 0, "currency_basic", "Grant 10000 Basic Currency").Calls.Add(panel.GrantBasicCurrency, 10000);
        AddRow(list, 1, "currency_basic", "Grant 99995 Basic Currency").Calls.Add(panel.GrantBasicCurrency, 99995);
        AddRow(list, 2, "currency_premium", "Grant 10000 Prem Currency").Calls.Add(panel.GrantPremiumCurrency, 10000);
        AddRow(list, 3, "currency_premium", "Grant 29995 Prem Currency").Calls.Add(panel.GrantPremiumCurrency, 29995);
        AddRow(list, 4, "tab_team", "Grant all tier 1 level 1 alien", stars: 1).Calls.Add(panel.GrantWeakestAliens);
        var strongest = AddRow(list, 5, "tab_team", "", stars: StarRow.MaxStars);
        strongest.Calls.Add(panel.GrantStrongestAliens);
        // The row's text is left empty above because DebugDepthPanel.Initialized writes it through
        // this reference, once the highest level is known.
        panel.highestLevelText = strongest.Object.GetInChildren<Label>(includeInactive: true)!;
        AddRow(list, 6, "retry", "Reset save").Calls.Add(panel.AskToResetSave);
        AddFigure(-252, "tikkor", .6f);
        AddFigure(288, "nima", -.72f);

        // A negative scale mirrors the figure.
        void AddFigure(float x, string name, float scale)
        {
            var figureArea = rows.Child(name).Rect(Anchor.Top, x, -1888);
            figureArea.Child("Shadow").Rect(Anchor.Center, 0, 0, 330, 60).Picture("kit/fx/shadow", keepsShape: false);
            var figure = figureArea.Child("Figure").Rect(Anchor.Center);
            // The sign goes to the transform and the size to the graphic: -.72 gives an x scale of
            // -1 and a graphic scale of .72. A scale of 0 would flatten the figure.
            figure.Transform.LocalScale = new(MathF.Sign(scale), 1, 1);
            figure.Add<SkeletonGraphic>(graphic =>
                (graphic.Data, graphic.Scale, graphic.FirstAnimation) = (figureArea.Resources.Load<SkeletonData>("fighters/" + name), MathF.Abs(scale), "idle"));
        }
    }

    /// <summary>Adds a button below the previous ones, in a panel that is 1041 wide.</summary>
    public static Button AddRow(TemplateNode list, int index, string icon, string text, int stars = 0)
    {
        // Rows are 202 apart and 184 high, which leaves a gap of 18. Index 0 is at -36, index 6 at
        // -1248.
        var row = list.Child($"Row{index}").Rect(Anchor.Top, 0, -36 - index * 202, 977, 184);
        var button = row.MakeTappable();
        row.Child("Well").Rect(Anchor.Left, 20, 4, 148, 140).Well().Child("Icon").Rect(Anchor.Center, 0, 0, 112, 112).Picture("kit/icons/" + icon);
        // With stars, the text moves up from 4 to 32 to make room for them below.
        row.Child("Text").Rect(Anchor.Left, 202, stars > 0 ? 32 : 4, 670, 70).Text(text, TextStyles.Body with { Size = 44, Fill = Color.White }, TextAlign.Left);
        if (stars > 0) row.Child("Stars").Rect(Anchor.Left, 199, -32, 6 + 44 * stars, 50).Stars(stars, 50);
        row.Child("Arrow").Rect(Anchor.Right, -21, 4, 76, 76).Picture("kit/icons/chevron_right");
        return button;
    }
}
