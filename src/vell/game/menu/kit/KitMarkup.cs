/*
 * Fills the Styles and Colors of a Typography, by the names that texts use in their markup, with
 * currency icons and colours from the menu's Palette.
 */
namespace Vell.Game.Menu;

/// <summary>Defines the styles and colours that the game's texts use in their markup.</summary>
public static class KitMarkup
{
    public static void Register(Typography typography)
    {
        var (styles, colors) = (typography.Styles, typography.Colors);
        styles["BasicCurrency"] = new("<sprite name=\"kit/icons/currency_basic\">");
        styles["PremiumCurrency"] = new("<sprite name=\"kit/icons/currency_premium\">");
        colors["black"] = Palette.Ink;
        // Both spellings give the same colour, as do green and lime below.
        colors["grey"] = colors["gray"] = Palette.Grey;
        colors["green"] = colors["lime"] = Palette.Gain;
        colors["red"] = Palette.Red;
        colors["blue"] = Palette.Blue;
        colors["cyan"] = Palette.LightTeal;
        colors["yellow"] = Palette.LightAmber;
        colors["orange"] = Palette.Amber;
        colors["purple"] = Palette.Violet;
    }
}
