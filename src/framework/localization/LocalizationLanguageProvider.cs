namespace Vell.Framework.Localization;

/// <summary>The language of this run, chosen once.</summary>
public sealed class LocalizationLanguageProvider
{
    readonly ISystemLanguageMapper languageMapper;

    public LocalizationLanguageProvider(ISystemLanguageMapper languageMapper, [InjectOptional] ILanguageService? languageService = null)
    {
        this.languageMapper = languageMapper;
        if (languageService?.Language is { } language)
        {
            Language = language;
            Snitch.Log($"Language service specified language: {Language}");
            return;
        }
        Language = languageMapper.LanguageCodeForSystemLanguage(Device.CurrentLanguage);
        Snitch.Log(languageService == null
            ? $"No language service present, defaulted to system language: {Language}"
            : $"Language service did not specify a language, defaulted to system language: {Language}");
    }

    /// <summary>The code that names the folders of texts and pictures.</summary>
    public string Language { get; }
    public string DefaultLanguage => languageMapper.DefaultLanguage;
}
