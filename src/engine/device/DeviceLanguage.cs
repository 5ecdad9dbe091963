/*
 * Reduces a .NET culture to one of a few languages by its two-letter ISO code, and splits Chinese
 * further by script.
 */
using System.Globalization;

namespace Vell.Engine;

/// <summary>The languages that a device can be set to, as far as programs distinguish them.</summary>
public enum DeviceLanguage
{
    /// <summary>
    /// Being first, this is also the enum's default value.
    /// </summary>
    Unknown,
    English,
    French,
    Italian,
    Korean,
    Portuguese,
    Russian,
    Spanish,
    Turkish,
    Greek,
    /// <summary>
    /// Chinese whose culture names no script, such as plain "zh".
    /// </summary>
    Chinese,
    ChineseSimplified,
    ChineseTraditional,
}

public static class DeviceLanguages
{
    /// <summary>The language that the device is set to now.</summary>
    public static DeviceLanguage Current => Of(CultureInfo.CurrentUICulture);

    /// <summary>
    /// The order of the "zh" cases matters: the bare one matches every Chinese culture, so it must
    /// follow those that check the script. "zh-TW" has no script in its name, but its parent is
    /// "zh-Hant", which gives ChineseTraditional.
    /// </summary>
    public static DeviceLanguage Of(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        "en" => DeviceLanguage.English,
        "fr" => DeviceLanguage.French,
        "it" => DeviceLanguage.Italian,
        "ko" => DeviceLanguage.Korean,
        "pt" => DeviceLanguage.Portuguese,
        "ru" => DeviceLanguage.Russian,
        "es" => DeviceLanguage.Spanish,
        "tr" => DeviceLanguage.Turkish,
        "el" => DeviceLanguage.Greek,
        "zh" when culture.Name.Contains("Hant") || culture.Parent.Name == "zh-Hant" => DeviceLanguage.ChineseTraditional,
        "zh" when culture.Name.Contains("Hans") || culture.Parent.Name == "zh-Hans" => DeviceLanguage.ChineseSimplified,
        "zh" => DeviceLanguage.Chinese,
        _ => DeviceLanguage.Unknown,
    };
}
