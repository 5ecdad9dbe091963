namespace Vantrel.Online.Availability;

public enum ScheduleTimeUnit
{
    Daily,
    Weekly,
    Monthly,
    QuarterMonthly,
}

/// <summary>How a monthly pattern names its days.</summary>
public enum ScheduleMonthlyInput
{
    DaysOfTheMonth,
    DaysOfTheWeek,
}

/// <summary>
/// On which days something is available: a pattern of units from the start date on, a gap after it, and how often both are laid down.
/// Day and week numbers count from 1; those out of range count as the nearest.
/// </summary>
public interface IAvailabilityScheduleRecipe
{
    DateTime StartDate { get; }
    ScheduleTimeUnit RecurrencePattern { get; }
    ScheduleMonthlyInput MonthlyInputType { get; }
    int PatternLengthInUnits { get; }
    int GapLengthInUnits { get; }
    int NumPatternOccurrences { get; }
    bool RepeatsForever { get; }
    bool IsDayOfWeekActive(DayOfWeek day);
    bool IsWeekOfMonthActive(int weekNum);
    bool IsLastWeekOfMonthActive();
    int NumWeeksOfMonth { get; }
    bool IsDayOfMonthActive(int dayNum);

    /// <summary>The quarter of the month, 1 to 4, where a quarter-monthly pattern starts.</summary>
    int StartingMonthQuarterNumber { get; }
}

/// <summary>A recipe that is being written.</summary>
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

/// <summary>Is there on certain days only.</summary>
public interface ISchedulable
{
    IAvailabilityScheduleRecipe GetScheduleRecipe();
}

/// <summary>Several recipes whose days count together.</summary>
public interface ICompositeAvailabilityScheduleRecipe
{
    bool HasScheduleRecipes { get; }
    IReadOnlyList<IAvailabilityScheduleRecipe> AllScheduleRecipes { get; }
}
