/*
 * Keeps a flag for each day of a month in an array of fixed size, with day 1 at index 0. Day
 * numbers pass through IndexOf, and searches stop at the real length of the month.
 */
using Vantrel.DateAndTime;

namespace Vantrel.Online.Availability;

/// <summary>The active days of one month.</summary>
public sealed class MonthlySchedule(int year, Month month)
{
    public const int MaxDaysPerMonth = 31;

    readonly bool[] days = new bool[MaxDaysPerMonth];

    public int Year => year;
    public Month Month => month;
    public int NumDaysInMonth { get; } = DateTime.DaysInMonth(year, DateTimeHelper.MonthToMonthNumber(month));

    public void SetDayActive(int dayNum) => days[IndexOf(dayNum)] = true;

    public bool IsDayActive(int dayNum) => days[IndexOf(dayNum)];

    public bool TryGetFirstActiveDay(int fromDayNum, out int dayNum) => TryFind(active: true, fromDayNum, out dayNum);

    public bool TryGetFirstInactiveDay(int fromDayNum, out int dayNum) => TryFind(active: false, fromDayNum, out dayNum);

    /// <summary>
    /// The start day itself is included. If no day matches, the result is false and dayNum is -1.
    /// </summary>
    bool TryFind(bool active, int fromDayNum, out int dayNum)
    {
        for (int i = IndexOf(fromDayNum); i < NumDaysInMonth; i++)
        {
            if (days[i] != active) continue;
            dayNum = i + 1;
            return true;
        }
        dayNum = -1;
        return false;
    }

    /// <summary>
    /// Clamps instead of throwing: day 0 becomes index 0 and day 40 becomes index 30.
    /// </summary>
    static int IndexOf(int dayNum) => Math.Clamp(dayNum - 1, 0, MaxDaysPerMonth - 1);
}
