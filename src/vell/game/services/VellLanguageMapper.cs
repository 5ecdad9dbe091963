using Vell.Framework.Localization;

namespace Vell.Game.Services;

/// <summary>Maps the languages of the system to those that the game is translated into.</summary>
public sealed class VellLanguageMapper : ISystemLanguageMapper
{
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
