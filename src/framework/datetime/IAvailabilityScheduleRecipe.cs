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

/// <summary>Several recipes whose days count together.</summary>
public interface ICompositeAvailabilityScheduleRecipe
{
    bool HasScheduleRecipes { get; }
    IReadOnlyList<IAvailabilityScheduleRecipe> AllScheduleRecipes { get; }
}
