using Vell.Framework.Localization;

namespace Vell.Game.Services;

/// <summary>Maps the languages of the system to those that the game is translated into.</summary>
public sealed class VellLanguageMapper : ISystemLanguageMapper
{
    /// <summary>The codes of all languages that the game is translated into.</summary>
    public static IEnumerable<string> AllLanguages => Enum.GetValues<DeviceLanguage>().Select(new VellLanguageMapper().LanguageCodeForSystemLanguage).Distinct();

    public string DefaultLanguage => "en";

    public string LanguageCodeForSystemLanguage(DeviceLanguage language) => language switch
    {
        DeviceLanguage.Spanish => "es-MX",
        DeviceLanguage.Portuguese => "pt-BR",
        DeviceLanguage.Italian => "it",
        DeviceLanguage.Turkish => "tr",
        DeviceLanguage.Russian => "ru",
        DeviceLanguage.Korean => "ko",
        _ => DefaultLanguage,
    };
}
