using Vantrel.DateAndTime;
using Vell.Framework.Data;

namespace Vell.Server.Changes;

/// <summary>Reads values from an entry of a modification. Refuses the change if a value is missing or invalid.</summary>
static class EntryExtensions
{
    public static string RequireText(this IDataContainer entry, string key) =>
        entry.GetStringValue(key) ?? throw RefusedChangeException.Malformed($"'{key}' must be a text");

    public static int RequireNumber(this IDataContainer entry, string key, int least = int.MinValue, int most = int.MaxValue) =>
        entry.TryGetLongValue(key, out long number) && number >= least && number <= most
            ? (int)number : throw RefusedChangeException.Malformed($"'{key}' must be a whole number from {least} to {most}");

    /// <summary>Returns the date in ISO 8601 format, in UTC.</summary>
    public static string RequireDate(this IDataContainer entry, string key) =>
        DateTimeParser.TryParseISO8601DateStringUTC(entry.RequireText(key), out var date)
            ? DateTimeParser.UTCDateTimeToISO8601DateString(date) : throw RefusedChangeException.Malformed($"'{key}' must be a date");

    /// <summary>Returns a copy that contains only the given keys.</summary>
    public static MutableDataContainer CopyOnly(this IDataContainer entry, params ReadOnlySpan<string> keys)
    {
        var copy = new MutableDataContainer();
        foreach (string key in keys)
            if (entry.TryGetDataValue(key, out var value)) copy.SetValue(key, value);
        return copy;
    }
}
