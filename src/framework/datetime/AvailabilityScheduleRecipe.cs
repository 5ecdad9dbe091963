/*
 * Wraps one serializable recipe in an asset and forwards the recipe interface to it, so the asset
 * itself can be passed to an AvailabilitySchedule. Nothing is cached here, so a change to the
 * inner recipe shows on the next read. A schedule computed earlier keeps its days, because it
 * reads the recipe only while parsing.
 */
namespace Vantrel.Online.Availability;

/// <summary>A schedule recipe as a separate asset, so that several objects can share it.</summary>
[LiveContent]
public sealed class AvailabilityScheduleRecipe : Asset, IAvailabilityScheduleRecipe, ISchedulable
{
    [Authored] public SerializableAvailabilityScheduleRecipe recipe = new();

    /// <summary>
    /// Returns the inner object, not a copy, so changing it affects everything that shares this
    /// asset.
    /// </summary>
    public IAvailabilityScheduleRecipe GetScheduleRecipe() => recipe;

    public DateTime StartDate => recipe.StartDate;
    public ScheduleTimeUnit RecurrencePattern => recipe.RecurrencePattern;
    public ScheduleMonthlyInput MonthlyInputType => recipe.MonthlyInputType;
    public int PatternLengthInUnits => recipe.PatternLengthInUnits;
    public int GapLengthInUnits => recipe.GapLengthInUnits;
    public int NumPatternOccurrences => recipe.NumPatternOccurrences;
    public bool RepeatsForever => recipe.RepeatsForever;
    public int NumWeeksOfMonth => recipe.NumWeeksOfMonth;
    public int StartingMonthQuarterNumber => recipe.StartingMonthQuarterNumber;
    public bool IsDayOfWeekActive(DayOfWeek day) => recipe.IsDayOfWeekActive(day);
    public bool IsWeekOfMonthActive(int weekNum) => recipe.IsWeekOfMonthActive(weekNum);
    public bool IsLastWeekOfMonthActive() => recipe.IsLastWeekOfMonthActive();
    public bool IsDayOfMonthActive(int dayNum) => recipe.IsDayOfMonthActive(dayNum);
}
