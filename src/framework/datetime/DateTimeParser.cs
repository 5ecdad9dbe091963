using System.Globalization;

namespace Vantrel.DateAndTime;

/// <summary>Converts between dates and strings, independently of the device's regional settings.</summary>
public static class DateTimeParser
{
    /// <summary>The format of dates in messages and save files.</summary>
    public const string kISO8601Format = "yyyy-MM-ddTHH:mm:ss.fffZ";

    /// <summary>The format of times in analytics parameters.</summary>
    public const string kDeltaDNATimeFormat = "yyyy-MM-dd HH:mm:ss.fff";

    const DateTimeStyles ToUtc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    /// <summary>Parses a date as UTC. A date without a time zone isn't converted, and its kind stays unspecified.</summary>
    public static bool TryParseISO8601DateStringUTC(string? text, out DateTime date) =>
        DateTime.TryParseExact(text, kISO8601Format, CultureInfo.InvariantCulture, ToUtc, out date)
        || DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out date);

    /// <summary>Formats the date without converting it. The caller must pass a UTC date.</summary>
    public static string UTCDateTimeToISO8601DateString(DateTime date) => date.ToString(kISO8601Format, CultureInfo.InvariantCulture);

    /// <summary>Formats a time for analytics.</summary>
    public static string DateTimeToDDNADateString(DateTime date) => date.ToString(kDeltaDNATimeFormat, CultureInfo.InvariantCulture);
}
