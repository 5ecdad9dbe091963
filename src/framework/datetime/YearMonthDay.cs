namespace Vantrel.DateAndTime;

/// <summary>A calendar day. It isn't validated until it is converted to a date.</summary>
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

    /// <summary>Returns the start of the day in UTC.</summary>
    public readonly DateTime ToUTCDateTime() => new(Year, MonthNumber, Day, 0, 0, 0, DateTimeKind.Utc);
}
