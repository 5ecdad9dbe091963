/*
 * Lays out samples of the kit's containers and indicators in one pass, with fixed values and no
 * handlers. Rows and columns come from loops whose index also picks the value shown, such as a
 * card's tier, stars and level.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Panels, pills, bars and cards.</summary>
sealed class PanelsPage : GalleryPage
{
    public override string Name => "Panels";

    public override void Build(TemplateNode page)
    {
        page.Child("Coins").At(70, 220, 330, 84).Pill("kit/icons/currency_basic", "12,480", hasPlus: true);
        page.Child("Gems").At(450, 220, 330, 84).Pill("kit/icons/currency_premium", "356", hasPlus: true);
        page.Child("Time").At(830, 220, 250, 84).Pill("kit/icons/timer", "02:14");
        page.Child("Title").At(232, 340, 660, 152).TitlePanel("Password", "At least six characters");

        var panel = page.Child("Panel").At(42, 520, 1041, 620).Panel();
        float y = 560;
        // The values include both ends of the range, 1 and 0, and .01 as the smallest visible
        // filling. Rows are 84 apart, so the last starts at 896, above the inset panel at 990.
        foreach (var (color, value) in (ReadOnlySpan<(KitPanels.BarColor, float)>)
            [(KitPanels.BarColor.Player, 1), (KitPanels.BarColor.Enemy, .62f), (KitPanels.BarColor.Xp, .25f), (KitPanels.BarColor.Heal, .01f), (KitPanels.BarColor.Damage, 0)])
        {
            panel.Child("Bar").At(90, y, 560, 64).Bar(color, value);
            panel.Child("Text").At(670, y, 340, 64).Text($"{color} {value:P0}", TextStyles.Label, TextAlign.Left);
            y += 84;
        }
        panel.Child("Well").At(78, 990, 480, 118).Well().Child("Text").Fill(30, 0, 30, 0).Text("Inset panel", TextStyles.Body);
        panel.Child("Light").At(570, 990, 476, 118).LightPanel().Child("Text").Fill(30, 0, 30, 8).Text("Light panel", TextStyles.Body);

        string[] names = ["fighters/quillix", "fighters/lumbell", "fighters/bolgrum"];
        for (int i = 0; i < 3; i++)
        {
            // A higher index gives a lesser card: tiers 4, 3 and 2 with levels 22, 16 and 10.
            var card = page.Child("Card").At(40 + i * 358, 1200, 329, 420).Card(tier: 4 - i, stars: 4 - i, $"Lv {22 - i * 6}");
            var fighter = card.Window.Child("Fighter").Rect(Anchor.Bottom, 0, 24, 0, 0);
            // The index ties the fighter to its card, so names needs an entry for each pass of the
            // loop.
            fighter.Add<SkeletonGraphic>(graphic => (graphic.Data, graphic.Scale) = (page.Resources.Load<SkeletonData>(names[i]), .62f));
        }
        for (int i = 0; i < 5; i++) page.Child("Card").At(42 + i * 212, 1700, 190, 238).Card(tier: i + 1, stars: i + 1, $"Lv {i + 1}");
        var signs = page.Child("Signs").At(42, 1990, 1041, 150).Well();
        // The square widens the steps as the signs get wider: they start at 100, 190 and 340 for
        // widths of 80, 160 and 240.
        for (int i = 1; i <= 3; i++) signs.Child("Stars").At(70 + i * i * 30, 2025, i * 80, 80).Stars(i, 76);
        string[] badges = ["!", "3", "12"];
        for (int i = 0; i < 3; i++) signs.Child("Badge").At(750 + i * 100, 2029, 72, 72).Badge(badges[i]);
    }
}
