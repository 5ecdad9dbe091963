namespace Vantrel.DateAndTime;

public static class DateTimeHelper
{
    public static bool IsSameDate(DateTime a, DateTime b) => a.Date == b.Date;

    /// <summary>The last whole second of the day.</summary>
    public static DateTime EndOfDay(DateTime date) => date.Date.Add(new TimeSpan(23, 59, 59));

    /// <summary>Converts a number from 1 to 12 to a month. Numbers out of range are clamped.</summary>
    public static Month MonthNumberToMonth(int monthNumber) => (Month)(Math.Clamp(monthNumber, 1, 12) - 1);

    public static int MonthToMonthNumber(Month month) => (int)month + 1;
}
