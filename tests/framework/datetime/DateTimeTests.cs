/*
 * Checks reading and writing of ISO 8601 dates, the day and month helpers, and the conversion of a
 * year, month and day to a date. The tests call the helpers directly and share no fields; the
 * culture test writes a date and reads it back under the same culture.
 */
using System.Globalization;
using Vantrel.DateAndTime;

namespace Vell.Framework.Tests.DateAndTime;

public class DateTimeTests
{
    [Theory]
    [InlineData("2018-09-03T10:00:00.000Z", "2018-09-03 10:00:00.000", DateTimeKind.Utc)]
    [InlineData("2018-09-03T10:00:00.5Z", "2018-09-03 10:00:00.500", DateTimeKind.Utc)]
    [InlineData("2018-09-03T12:00:00+02:00", "2018-09-03 10:00:00.000", DateTimeKind.Utc)]
    [InlineData("2018-09-03T10:00:00", "2018-09-03 10:00:00.000", DateTimeKind.Unspecified)]
    [InlineData("2018-09-03", "2018-09-03 00:00:00.000", DateTimeKind.Unspecified)]
    public void ISO_8601_dates_are_read_and_offsets_are_converted_to_UTC(string text, string expected, DateTimeKind kind)
    {
        // An offset moves the clock time: 12:00 at +02:00 becomes 10:00 UTC. Without an offset the
        // time stays and its kind is unspecified.
        Assert.True(DateTimeParser.TryParseISO8601DateStringUTC(text, out var date));
        // The format of dates in analytics.
        Assert.Equal(expected, DateTimeParser.DateTimeToDDNADateString(date));
        Assert.Equal(kind, date.Kind);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("soon")]
    public void Text_that_is_not_a_date_is_read_as_DateTime_MinValue(string? text)
    {
        Assert.False(DateTimeParser.TryParseISO8601DateStringUTC(text, out var date));
        Assert.Equal(DateTime.MinValue, date);
    }

    /// <summary>The Thai and Saudi calendars number years differently, and Finnish separates hours and minutes by a dot.</summary>
    [Theory]
    [InlineData("th-TH")]
    [InlineData("fi-FI")]
    [InlineData("ar-SA")]
    public void Dates_are_written_in_the_same_format_in_every_culture(string culture)
    {
        CultureInfo.CurrentCulture = new(culture);
        // The date is written as it is, even if its kind says that it isn't UTC.
        var date = new DateTime(2018, 9, 3, 10, 5, 7, DateTimeKind.Local).AddTicks(1_239_000);

        // 1,239,000 ticks of 100 ns are 123.9 ms, but the text ends in .123: the fraction is cut,
        // not rounded.
        string text = DateTimeParser.UTCDateTimeToISO8601DateString(date);

        Assert.Equal("2018-09-03T10:05:07.123Z", text);
        Assert.True(DateTimeParser.TryParseISO8601DateStringUTC(text, out var parsed));
        // Compares texts because the parsed date lacks the 0.9 ms that were cut.
        Assert.Equal(text, DateTimeParser.UTCDateTimeToISO8601DateString(parsed));
    }

    [Fact]
    public void Date_helpers_find_the_end_of_a_day_and_compare_dates()
    {
        var morning = new DateTime(2019, 5, 7, 8, 30, 0, DateTimeKind.Utc);

        // DateTime equality ignores the kind, so the next assertion checks it separately.
        Assert.Equal(new DateTime(2019, 5, 7, 23, 59, 59), DateTimeHelper.EndOfDay(morning));
        Assert.Equal(DateTimeKind.Utc, DateTimeHelper.EndOfDay(morning).Kind);
        // The same day and month a year later differ, so the year counts.
        Assert.False(DateTimeHelper.IsSameDate(morning, morning.AddYears(1)));
    }

    [Fact]
    public void Month_numbers_out_of_range_are_clamped_but_a_day_that_its_month_does_not_have_throws()
    {
        Assert.Equal(Month.January, DateTimeHelper.MonthNumberToMonth(0));
        // Month 14 is clamped to 12, as 0 is to 1 above; the day isn't clamped.
        Assert.Equal(Month.December, new YearMonthDay(2019, monthNumber: 14, day: 3).Month);
        Assert.Equal(new DateTime(2019, 2, 3), new YearMonthDay(2019, Month.February, 3).ToUTCDateTime());
        Assert.Throws<ArgumentOutOfRangeException>(() => new YearMonthDay(2019, Month.February, 30).ToUTCDateTime());
    }
}
