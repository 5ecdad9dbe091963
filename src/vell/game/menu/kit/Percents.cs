namespace Vell.Game.Menu;

public static class Percents
{
    /// <summary>"7.5%" for .075, written as the language of the texts does.</summary>
    /// <param name="sign">Stands before everything, like the plus of a gain.</param>
    public static string Of(float part, string sign = "")
    {
        var culture = World.Current.Typography.Culture;
        string number = (part * 100).ToString("0.#", culture);
        return culture.TwoLetterISOLanguageName switch
        {
            "tr" => $"{sign}%{number}",
            "ru" or "es" => $"{sign}{number}\u00A0%",
            _ => $"{sign}{number}%",
        };
    }
}
