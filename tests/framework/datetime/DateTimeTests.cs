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
    public void Dates_are_read_as_utc(string text, string expected, DateTimeKind kind)
    {
        Assert.True(DateTimeParser.TryParseISO8601DateStringUTC(text, out var date));
        Assert.Equal(expected, DateTimeParser.DateTimeToDDNADateString(date));
        Assert.Equal(kind, date.Kind);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("soon")]
    public void What_is_no_date_gives_the_minimum(string? text)
    {
        Assert.False(DateTimeParser.TryParseISO8601DateStringUTC(text, out var date));
        Assert.Equal(DateTime.MinValue, date);
    }

    /// <summary>Thai counts years from another start, Finnish and Italian separate hours by points.</summary>
    [Theory]
    [InlineData("th-TH")]
    [InlineData("fi-FI")]
    [InlineData("ar-SA")]
    public void Dates_are_written_alike_on_every_device(string culture)
    {
        CultureInfo.CurrentCulture = new(culture);
        var date = new DateTime(2018, 9, 3, 10, 5, 7, DateTimeKind.Local).AddTicks(1_239_000);

        string text = DateTimeParser.UTCDateTimeToISO8601DateString(date);

        Assert.Equal("2018-09-03T10:05:07.123Z", text);
        Assert.True(DateTimeParser.TryParseISO8601DateStringUTC(text, out var read));
        Assert.Equal(text, DateTimeParser.UTCDateTimeToISO8601DateString(read));
    }

    [Fact]
    public void Days_and_months()
    {
        var morning = new DateTime(2019, 5, 7, 8, 30, 0, DateTimeKind.Utc);

        Assert.Equal(new DateTime(2019, 5, 7, 23, 59, 59), DateTimeHelper.EndOfDay(morning));
        Assert.Equal(DateTimeKind.Utc, DateTimeHelper.EndOfDay(morning).Kind);
        Assert.False(DateTimeHelper.IsSameDate(morning, morning.AddYears(1)));
        Assert.Equal(Month.January, DateTimeHelper.MonthNumberToMonth(0));
        Assert.Equal(Month.December, new YearMonthDay(2019, 14, 3).Month);
        Assert.Equal(new DateTime(2019, 2, 3), new YearMonthDay(2019, Month.February, 3).ToUTCDateTime());
        Assert.Throws<ArgumentOutOfRangeException>(() => new YearMonthDay(2019, Month.February, 30).ToUTCDateTime());
    }
}
