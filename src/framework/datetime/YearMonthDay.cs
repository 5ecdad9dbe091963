namespace Vantrel.DateAndTime;

/// <summary>One calendar day. Whether its month has that day shows only when it becomes a date.</summary>
public record struct YearMonthDay(int Year, Month Month, int Day)
{
    public YearMonthDay(int year, int monthNumber, int day) : this(year, DateTimeHelper.MonthNumberToMonth(monthNumber), day) { }

    public YearMonthDay(DateTime date) : this(date.Year, date.Month, date.Day) { }

    public int MonthNumber
    {
        readonly get => DateTimeHelper.MonthToMonthNumber(Month);
        set => Month = DateTimeHelper.MonthNumberToMonth(value);
    }

    public static YearMonthDay FromDateTimeUTC(DateTime date) => new(date);

    /// <summary>The day's first moment, UTC.</summary>
    public readonly DateTime ToUTCDateTime() => new(Year, MonthNumber, Day, 0, 0, 0, DateTimeKind.Utc);
}
