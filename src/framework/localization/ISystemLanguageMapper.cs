namespace Vell.Framework.Localization;

/// <summary>Maps the device's language to the code of a language that the game supports.</summary>
public interface ISystemLanguageMapper
{
    string DefaultLanguage { get; }
    string LanguageCodeForSystemLanguage(DeviceLanguage language);
}

/// <summary>The framework's default mapping, for programs that don't bind another one.</summary>
public sealed class LanguageMapper : ISystemLanguageMapper
{
    public string DefaultLanguage => "en-CA";

    public string LanguageCodeForSystemLanguage(DeviceLanguage language) =>
        language == DeviceLanguage.French ? "fr-CA" : DefaultLanguage;
}

/// <summary>A mapping to more languages. Not used by the game.</summary>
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
