namespace Vell.Game.Menu;

public static class Percents
{
    /// <summary>Formats a fraction in the style of the texts' language: "7.5%" for .075.</summary>
    /// <param name="sign">Put before everything else, like the plus of a gain.</param>
    public static string Format(float fraction, string sign = "")
    {
        var culture = World.Current.Typography.Culture;
        string number = (fraction * 100).ToString("0.#", culture);
        return culture.TwoLetterISOLanguageName switch
        {
            "tr" => $"{sign}%{number}",
            "ru" or "es" => $"{sign}{number}\u00A0%",
            _ => $"{sign}{number}%",
        };
    }
}
