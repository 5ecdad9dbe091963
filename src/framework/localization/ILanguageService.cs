namespace Vell.Framework.Localization;

/// <summary>Determines the language of the game. Null to use the device's language.</summary>
public interface ILanguageService
{
    string? Language { get; }
}

/// <summary>The device's language. Not used by the game.</summary>
public sealed class SystemLanguageService(ISystemLanguageMapper languageMapper) : ILanguageService
{
    public string Language => languageMapper.LanguageCodeForSystemLanguage(Device.CurrentLanguage);
}

/// <summary>Pretends that the device is set to the given language.</summary>
public sealed class OverriddenSystemLanguageService(DeviceLanguage overrideLanguage, ISystemLanguageMapper systemLanguageMapper)
    : ILanguageService
{
    public string Language => systemLanguageMapper.LanguageCodeForSystemLanguage(overrideLanguage);
}

/// <summary>A fixed language, given by its code. Not used by the game.</summary>
public sealed class LanguageServiceHardcoded(string code) : ILanguageService
{
    public string Language { get; set; } = code;
    public string DefaultLanguage => Language;
}
