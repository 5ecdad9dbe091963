namespace Vell.Framework.Localization;

/// <summary>Says which language the game should speak; null leaves it to the device.</summary>
public interface ILanguageService
{
    string? Language { get; }
}

/// <summary>The device's language.</summary>
public sealed class SystemLanguageService(ISystemLanguageMapper languageMapper) : ILanguageService
{
    public string Language => languageMapper.LanguageCodeForSystemLanguage(Device.CurrentLanguage);
}

/// <summary>As if the device were set to the given language.</summary>
public sealed class OverriddenSystemLanguageService(DeviceLanguage overrideLanguage, ISystemLanguageMapper systemLanguageMapper)
    : ILanguageService
{
    public string Language => systemLanguageMapper.LanguageCodeForSystemLanguage(overrideLanguage);
}

/// <summary>A language given by code.</summary>
public sealed class LanguageServiceHardcoded(string code) : ILanguageService
{
    public string Language { get; set; } = code;
    public string DefaultLanguage => Language;
}
