/*
 * Holds a repeating availability schedule as authored fields and exposes them through properties
 * and numbered flags. The flag methods pass through Flag, which clamps a number that starts at 1
 * and returns a reference into the array, so reads and writes share one mapping. AfterValuesSet
 * has to run after loading and before flags are used, because in a shorter array the clamp would
 * pick the wrong flag. CopyFrom replaces the whole state with an independent copy of an asset's
 * recipe.
 */
namespace Vantrel.Online.Availability;

/// <summary>The authored form of an <see cref="IAvailabilityScheduleRecipe"/>, which explains the pattern and its gap. Used in lists and assets.</summary>
public sealed class SerializableAvailabilityScheduleRecipe : IMutableAvailabilityScheduleRecipe, IAfterValuesSet
{
    /// <summary>
    /// Weeks counted from the start of the month. The last week has its own flag after these, at
    /// index 4.
    /// </summary>
    const int NumNumberedWeeks = 4;

    [Authored] public SerializableDate startDate = new();
    [Authored] public ScheduleTimeUnit recurrencePattern = ScheduleTimeUnit.Weekly;
    [Authored] public ScheduleMonthlyInput monthlyInputType;
    [Authored] public int patternLengthInUnits = 1;
    [Authored] public int gapLengthInUnits;

    /// <summary>From Sunday to Saturday.</summary>
    [Authored] public bool[] daysOfWeek = new bool[7];

    /// <summary>The first to the fourth week, then the last week of the month.</summary>
    [Authored] public bool[] weeksOfMonth = new bool[NumNumberedWeeks + 1];
    [Authored] public bool[] daysOfMonth = new bool[31];
    [Authored] public int startingMonthQuarterIndex;
    [Authored] public int numPatternOccurrences = 1;

    /// <inheritdoc cref="IAvailabilityScheduleRecipe.RepeatsForever"/>
    [Authored] public bool RepeatForever;

    public DateTime StartDate
    {
        get => startDate.ToDateTime();
        // Changes the existing date object in place. Only year, month and day are kept, so a time
        // of day is dropped.
        set => startDate.SetFromDateTime(value);
    }

    public ScheduleTimeUnit RecurrencePattern { get => recurrencePattern; set => recurrencePattern = value; }
    public ScheduleMonthlyInput MonthlyInputType { get => monthlyInputType; set => monthlyInputType = value; }
    public int PatternLengthInUnits { get => patternLengthInUnits; set => patternLengthInUnits = value; }
    public int GapLengthInUnits { get => gapLengthInUnits; set => gapLengthInUnits = value; }
    public int NumPatternOccurrences { get => numPatternOccurrences; set => numPatternOccurrences = value; }
    public bool RepeatsForever { get => RepeatForever; set => RepeatForever = value; }
    public int NumWeeksOfMonth => NumNumberedWeeks;
    /// <summary>
    /// The field counts from 0 and this number from 1: a stored 2 gives 3, the quarter that begins
    /// on day 15.
    /// </summary>
    public int StartingMonthQuarterNumber => startingMonthQuarterIndex + 1;

    /// <summary>The day of the month on which a quarter of it begins: 1, 8, 15 or 22.</summary>
    public static int StartingDayNumberForMonthQuarterNumber(int quarter) => 7 * Math.Clamp(quarter, 1, 4) - 6;

    /// <summary>
    /// DayOfWeek starts with Sunday as 0, but Flag counts from 1. Saturday is 6, becomes 7 and
    /// reads index 6.
    /// </summary>
    public bool IsDayOfWeekActive(DayOfWeek day) => Flag(daysOfWeek, (int)day + 1);
    /// <summary>
    /// Number 5 reads the same flag as IsLastWeekOfMonthActive.
    /// </summary>
    public bool IsWeekOfMonthActive(int weekNum) => Flag(weeksOfMonth, weekNum);
    public bool IsLastWeekOfMonthActive() => Flag(weeksOfMonth, NumNumberedWeeks + 1);
    public bool IsDayOfMonthActive(int dayNum) => Flag(daysOfMonth, dayNum);

    public void SetDayOfWeek(DayOfWeek day, bool active) => Flag(daysOfWeek, (int)day + 1) = active;
    public void SetWeekOfMonth(int weekNum, bool active) => Flag(weeksOfMonth, weekNum) = active;
    public void SetDayOfMonth(int dayNum, bool active) => Flag(daysOfMonth, dayNum) = active;
    public void ToggleDayOfWeek(DayOfWeek day) => SetDayOfWeek(day, !IsDayOfWeekActive(day));
    public void ToggleWeekOfMonth(int weekNum) => SetWeekOfMonth(weekNum, !IsWeekOfMonthActive(weekNum));
    public void ToggleDayOfMonth(int dayNum) => SetDayOfMonth(dayNum, !IsDayOfMonthActive(dayNum));
    public int CalcNumDaysInWeeklyPattern() => daysOfWeek.Count(active => active);
    /// <summary>
    /// Turns a number from 1 to 4 into an index from 0 to 3. Others are clamped: 0 gives index 0,
    /// and 9 gives index 3.
    /// </summary>
    public void SetStartingMonthQuarter(int quarter) => startingMonthQuarterIndex = Math.Clamp(quarter - 1, 0, 3);

    public void CopyFrom(AvailabilityScheduleRecipe asset)
    {
        var source = asset.recipe;
        // SerializableDate is a mutable class, so sharing the object would let a later change of
        // StartDate alter the asset.
        startDate = new(source.startDate.Month, source.startDate.Day, source.startDate.Year);
        recurrencePattern = source.recurrencePattern;
        monthlyInputType = source.monthlyInputType;
        patternLengthInUnits = source.patternLengthInUnits;
        gapLengthInUnits = source.gapLengthInUnits;
        // The spreads create new arrays, so toggling a flag here leaves the asset unchanged.
        daysOfWeek = [.. source.daysOfWeek];
        weeksOfMonth = [.. source.weeksOfMonth];
        daysOfMonth = [.. source.daysOfMonth];
        startingMonthQuarterIndex = source.startingMonthQuarterIndex;
        numPatternOccurrences = source.numPatternOccurrences;
        RepeatForever = source.RepeatForever;
    }

    /// <summary>Extends the arrays to their full length. Authors may omit flags at the end, which then are false.</summary>
    public void AfterValuesSet()
    {
        // Resizing also cuts off surplus flags, and creates the array if the field is null.
        Array.Resize(ref daysOfWeek, 7);
        Array.Resize(ref weeksOfMonth, NumNumberedWeeks + 1);
        Array.Resize(ref daysOfMonth, 31);
    }

    /// <summary>
    /// Out-of-range numbers hit the nearest end: for 31 days, 0 means day 1 and 40 means day 31. An
    /// empty array makes Math.Clamp throw, as its maximum 0 is below its minimum 1.
    /// </summary>
    static ref bool Flag(bool[] flags, int number) => ref flags[Math.Clamp(number, 1, flags.Length) - 1];
}
