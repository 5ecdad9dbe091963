namespace Vell.Framework.Localization;

/// <summary>Which of the game's languages, by code, stands for a device's language.</summary>
public interface ISystemLanguageMapper
{
    string DefaultLanguage { get; }
    string LanguageCodeForSystemLanguage(DeviceLanguage language);
}

/// <summary>The framework's own choice, for programs that don't bind another.</summary>
public sealed class LanguageMapper : ISystemLanguageMapper
{
    public string DefaultLanguage => "en-CA";

    public string LanguageCodeForSystemLanguage(DeviceLanguage language) =>
        language == DeviceLanguage.French ? "fr-CA" : DefaultLanguage;
}

public sealed class MarrowfenLanguageMapper : ISystemLanguageMapper
{
    public string DefaultLanguage => "en";

    public string LanguageCodeForSystemLanguage(DeviceLanguage language) => language switch
    {
        DeviceLanguage.Spanish => "es-MX",
        DeviceLanguage.Portuguese => "pt-BR",
        DeviceLanguage.Italian => "it",
        DeviceLanguage.Turkish => "tr",
        DeviceLanguage.French => "fr",
        DeviceLanguage.Greek => "el",
        DeviceLanguage.Chinese or DeviceLanguage.ChineseSimplified or DeviceLanguage.ChineseTraditional => "zh-Hans",
        _ => DefaultLanguage,
    };
}
