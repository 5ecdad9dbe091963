namespace Vantrel.Online.Availability;

public enum ScheduleTimeUnit
{
    Daily,
    Weekly,
    Monthly,

    /// <summary>A quarter of a month: 7 days, or the 22nd to the end of the month.</summary>
    QuarterMonthly,
}

/// <summary>How a monthly pattern specifies its days.</summary>
public enum ScheduleMonthlyInput
{
    DaysOfTheMonth,
    DaysOfTheWeek,
}

/// <summary>
/// Describes on which days something is available: a pattern of units that begins on the start date, the gap after it, and how many times both
/// occur. Day and week numbers start at 1. Numbers out of range are clamped.
/// </summary>
public interface IAvailabilityScheduleRecipe
{
    DateTime StartDate { get; }
    ScheduleTimeUnit RecurrencePattern { get; }
    ScheduleMonthlyInput MonthlyInputType { get; }
    int PatternLengthInUnits { get; }
    int GapLengthInUnits { get; }
    int NumPatternOccurrences { get; }

    /// <summary>Only information for authors: the pattern always occurs <see cref="NumPatternOccurrences"/> times.</summary>
    bool RepeatsForever { get; }
    bool IsDayOfWeekActive(DayOfWeek day);
    bool IsWeekOfMonthActive(int weekNum);
    bool IsLastWeekOfMonthActive();

    /// <summary>How many weeks can be chosen by their number, in addition to the last week of the month.</summary>
    int NumWeeksOfMonth { get; }
    bool IsDayOfMonthActive(int dayNum);

    /// <summary>The quarter of the month, 1 to 4, where a quarter-monthly pattern starts.</summary>
    int StartingMonthQuarterNumber { get; }
}

/// <summary>A schedule recipe that can be edited.</summary>
public interface IMutableAvailabilityScheduleRecipe : IAvailabilityScheduleRecipe
{
    new DateTime StartDate { get; set; }
    new ScheduleTimeUnit RecurrencePattern { get; set; }
    new ScheduleMonthlyInput MonthlyInputType { get; set; }
    new int PatternLengthInUnits { get; set; }
    new int GapLengthInUnits { get; set; }
    new int NumPatternOccurrences { get; set; }
    new bool RepeatsForever { get; set; }
    void ToggleDayOfWeek(DayOfWeek day);
    void SetDayOfWeek(DayOfWeek day, bool active);
    void ToggleWeekOfMonth(int weekNum);
    void SetWeekOfMonth(int weekNum, bool active);
    void ToggleDayOfMonth(int dayNum);
    void SetDayOfMonth(int dayNum, bool active);
}

/// <summary>An object that is available only on certain days.</summary>
public interface ISchedulable
{
    IAvailabilityScheduleRecipe GetScheduleRecipe();
}

/// <summary>Several schedule recipes whose days are combined.</summary>
public interface ICompositeAvailabilityScheduleRecipe
{
    bool HasScheduleRecipes { get; }
    IReadOnlyList<IAvailabilityScheduleRecipe> AllScheduleRecipes { get; }
}
