using System.Globalization;

namespace Vell.Framework.Localization;

/// <summary>The language of this run, chosen once.</summary>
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
        // Capitals differ: the Turkish i keeps its dot.
        World.Current.Typography.Culture = CultureInfo.GetCultureInfo(Language);
    }

    /// <summary>The code that names the folders of texts and pictures.</summary>
    public string Language { get; }
    public string DefaultLanguage => languageMapper.DefaultLanguage;
}
