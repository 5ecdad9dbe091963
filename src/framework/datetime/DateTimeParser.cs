using System.Globalization;

namespace Vantrel.DateAndTime;

/// <summary>Dates as texts, the same on every device whatever its region.</summary>
public static class DateTimeParser
{
    /// <summary>Dates in messages and saves.</summary>
    public const string kISO8601Format = "yyyy-MM-ddTHH:mm:ss.fffZ";

    /// <summary>Times within analytics parameters.</summary>
    public const string kDeltaDNATimeFormat = "yyyy-MM-dd HH:mm:ss.fff";

    const DateTimeStyles ToUtc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    /// <summary>Reads a date as UTC. One that names no zone keeps its clock time and stays of unspecified kind.</summary>
    public static bool TryParseISO8601DateStringUTC(string? text, out DateTime date) =>
        DateTime.TryParseExact(text, kISO8601Format, CultureInfo.InvariantCulture, ToUtc, out date)
        || DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out date);

    /// <summary>Writes the date's own clock time; the caller sees to it that this is UTC.</summary>
    public static string UTCDateTimeToISO8601DateString(DateTime date) => date.ToString(kISO8601Format, CultureInfo.InvariantCulture);

    public static string DateTimeToDDNADateString(DateTime date) => date.ToString(kDeltaDNATimeFormat, CultureInfo.InvariantCulture);
}
