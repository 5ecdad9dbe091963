using System.Globalization;

namespace Vell.Framework.Localization;

/// <summary>The parts of a date. Their order here has no meaning.</summary>
public enum DateFormatOptions
{
    DAY,
    MONTH,
    YEAR,
}

/// <summary>Defines how dates are written in the game's language.</summary>
public sealed class CultureCodeService(LocalizationLanguageProvider localizationServiceProvider)
{
    public CultureInfo CultureCode => CultureInfo.GetCultureInfo(HasOwnCulture ? Language : "en-US");

    string Language => localizationServiceProvider.Language;

    /// <summary>Whether dates are written as is usual in the game's language. In all other languages, they have the American form.</summary>
    bool HasOwnCulture => Language is "es-MX" or "pt-BR" or "it" or "tr" or "ru" or "ko";

    /// <summary>Returns the order of day, month and year in a long date.</summary>
    public List<DateFormatOptions> GetLongDateFormat() => Language switch
    {
        "ko" => [DateFormatOptions.YEAR, DateFormatOptions.MONTH, DateFormatOptions.DAY],
        _ when HasOwnCulture => [DateFormatOptions.DAY, DateFormatOptions.MONTH, DateFormatOptions.YEAR],
        _ => [DateFormatOptions.MONTH, DateFormatOptions.DAY, DateFormatOptions.YEAR],
    };
}
