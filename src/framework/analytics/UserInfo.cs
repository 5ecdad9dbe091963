using System.Globalization;

namespace Kestra.Vantrel.AnalyticsService;

/// <summary>The device language as a two-letter code, limited to the languages that the statistics distinguish. Not used by the game.</summary>
public sealed class UserInfo
{
    static readonly string[] distinguishedLanguages =
    [
        "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is",
        "id", "it", "ja", "ko", "lv", "lt", "nn", "pl", "pt", "ro", "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi",
    ];

    public string LanguageCode { get; } = CodeOf(CultureInfo.CurrentUICulture);

    /// <summary>Returns "en" for languages that the statistics don't distinguish, such as Chinese with a script: they only have it without one.</summary>
    internal static string CodeOf(CultureInfo culture)
    {
        // The statistics have one code for all kinds of Norwegian.
        string code = culture.TwoLetterISOLanguageName is "nb" or "no" ? "nn" : culture.TwoLetterISOLanguageName;
        bool hasScript = DeviceLanguages.Of(culture) is DeviceLanguage.ChineseSimplified or DeviceLanguage.ChineseTraditional;
        return distinguishedLanguages.Contains(code) && !hasScript ? code : "en";
    }
}
