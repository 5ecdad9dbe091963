using System.Globalization;

namespace Vell.Framework.Localization;

/// <summary>The game's language, which is chosen once at startup.</summary>
public sealed class LocalizationLanguageProvider
{
    readonly ISystemLanguageMapper languageMapper;

    public LocalizationLanguageProvider(ISystemLanguageMapper languageMapper, [InjectOptional] ILanguageService? languageService = null)
    {
        this.languageMapper = languageMapper;
        Language = languageService?.Language ?? languageMapper.LanguageCodeForSystemLanguage(Device.CurrentLanguage);
        Snitch.Log(languageService switch
        {
            null => $"No language service present, defaulted to system language: {Language}",
            { Language: null } => $"Language service did not specify a language, defaulted to system language: {Language}",
            _ => $"Language service specified language: {Language}",
        });
        // Upper-case conversion depends on the language: in Turkish, an i keeps its dot.
        World.Current.Typography.Culture = CultureInfo.GetCultureInfo(Language);
    }

    /// <summary>The language code, which is also the name of the folders with localised texts and images.</summary>
    public string Language { get; }
    public string DefaultLanguage => languageMapper.DefaultLanguage;
}
