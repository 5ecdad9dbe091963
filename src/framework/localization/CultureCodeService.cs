using System.Globalization;

namespace Vell.Framework.Localization;

/// <summary>The parts of a date, in no order.</summary>
public enum DateFormatOptions
{
    DAY,
    MONTH,
    YEAR,
}

/// <summary>How dates are written in the game's language.</summary>
public sealed class CultureCodeService(LocalizationLanguageProvider localizationServiceProvider)
{
    public CultureInfo CultureCode => CultureInfo.GetCultureInfo(HasOwnCulture ? Language : "en-US");

    string Language => localizationServiceProvider.Language;
    bool HasOwnCulture => Language is "es-MX" or "pt-BR" or "it" or "tr" or "ru" or "ko";

    /// <summary>The order in which a long date names its parts.</summary>
    public List<DateFormatOptions> GetLongDateFormat() => Language switch
    {
        "ko" => [DateFormatOptions.YEAR, DateFormatOptions.MONTH, DateFormatOptions.DAY],
        _ when HasOwnCulture => [DateFormatOptions.DAY, DateFormatOptions.MONTH, DateFormatOptions.YEAR],
        _ => [DateFormatOptions.MONTH, DateFormatOptions.DAY, DateFormatOptions.YEAR],
    };
}
