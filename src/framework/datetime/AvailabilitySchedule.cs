using Vantrel.DateAndTime;

namespace Vantrel.Online.Availability;

/// <summary>
/// The calendar days on which something is available, computed once from its recipes. Days have no time zone: callers that pass UTC dates
/// get UTC days.
/// </summary>
public sealed class AvailabilitySchedule
{
    const int DaysPerWeek = 7;

    /// <summary>Sorted by date. Contains only months with at least one active day.</summary>
    readonly List<MonthlySchedule> months = [];

    public AvailabilitySchedule() { }

    public AvailabilitySchedule(IEnumerable<IAvailabilityScheduleRecipe> recipes)
    {
        foreach (var recipe in recipes) ParseRecipe(recipe);
    }

    public AvailabilitySchedule(IAvailabilityScheduleRecipe recipe) => ParseRecipe(recipe);

    public AvailabilitySchedule(ICompositeAvailabilityScheduleRecipe recipe)
        : this(recipe.HasScheduleRecipes ? recipe.AllScheduleRecipes : []) { }

    /// <summary>The number of active days.</summary>
    public int NumTotalOccurrences { get; private set; }

    /// <summary>The earliest active day, or 1970-01-01 if there is none.</summary>
    public DateTime FirstOccurrenceDate { get; private set; } = new(1970, 1, 1);

    /// <summary>The latest active day, or 1970-01-01 if there is none.</summary>
    public DateTime LastOccurrenceDate { get; private set; } = new(1970, 1, 1);

    public IEnumerable<DateTime> AvailableDates
    {
        get
        {
            foreach (var month in months)
            {
                for (int day = 1; day <= month.NumDaysInMonth; day++)
                {
                    if (month.IsDayActive(day)) yield return new(month.Year, DateTimeHelper.MonthToMonthNumber(month.Month), day);
                }
            }
        }
    }

    public static int CalcSortingInt(MonthlySchedule schedule) => CalcSortingInt(schedule.Year, schedule.Month);

    public static int CalcSortingInt(int year, Month month) => (int)month + 12 * year;

    /// <summary>Whether a recipe continues beyond the last supported date, 9999-12-31.</summary>
    public bool IsCutOff { get; private set; }

    /// <summary>Adds the recipe's days to the active ones. Days beyond the last supported date are left out.</summary>
    public void ParseRecipe(IAvailabilityScheduleRecipe recipe)
    {
        try
        {
            ActivateOccurrences(recipe);
        }
        catch (ArgumentOutOfRangeException)
        {
            IsCutOff = true;
        }
    }

    void ActivateOccurrences(IAvailabilityScheduleRecipe recipe)
    {
        var day = recipe.StartDate;
        int quarter = recipe.StartingMonthQuarterNumber;
        if (recipe.RecurrencePattern == ScheduleTimeUnit.QuarterMonthly) day = FirstDayOfQuarter(day, quarter);

        for (int i = 0; i < recipe.NumPatternOccurrences; i++)
        {
            day = recipe.RecurrencePattern switch
            {
                ScheduleTimeUnit.Daily => ActivateDays(recipe, day),
                ScheduleTimeUnit.Weekly => ActivateWeeks(recipe, day),
                ScheduleTimeUnit.Monthly when recipe.MonthlyInputType == ScheduleMonthlyInput.DaysOfTheMonth => ActivateMonths(recipe, day),
                ScheduleTimeUnit.Monthly when recipe.MonthlyInputType == ScheduleMonthlyInput.DaysOfTheWeek =>
                    ActivateWeekdaysOfMonths(recipe, day),
                ScheduleTimeUnit.QuarterMonthly => ActivateQuarters(recipe, day, ref quarter),
                _ => day,
            };
        }
    }

    public bool IsDayActive(DateTime date) => IsDayActive(date.Year, date.Month, date.Day);

    public bool IsDayActive(int year, int monthNumber, int dayNum) => IsDayActive(year, (Month)(monthNumber - 1), dayNum);

    public bool IsDayActive(int year, Month month, int dayNum) => GetMonthlySchedule(year, month)?.IsDayActive(dayNum) == true;

    public void SetDayActive(DateTime date) => SetDayActive(date.Year, date.Month, date.Day);

    public void SetDayActive(int year, int monthNumber, int dayNum) => SetDayActive(year, (Month)(monthNumber - 1), dayNum);

    public void SetDayActive(int year, Month month, int dayNum)
    {
        if (dayNum < 1 || dayNum > DateTime.DaysInMonth(year, DateTimeHelper.MonthToMonthNumber(month)))
        {
            Log.Current.Error($"Tried to set invalid date active: year: {year} month: {month} day: {dayNum}");
            return;
        }
        var schedule = GetOrAddMonth(year, month);
        if (schedule.IsDayActive(dayNum)) return;

        schedule.SetDayActive(dayNum);
        var date = new DateTime(year, DateTimeHelper.MonthToMonthNumber(month), dayNum);
        if (NumTotalOccurrences == 0 || date < FirstOccurrenceDate) FirstOccurrenceDate = date;
        if (NumTotalOccurrences == 0 || date > LastOccurrenceDate) LastOccurrenceDate = date;
        NumTotalOccurrences++;
    }

    public MonthlySchedule? GetMonthlySchedule(int year, Month month)
    {
        int index = IndexAfter(year, month) - 1;
        return index >= 0 && CalcSortingInt(months[index]) == CalcSortingInt(year, month) ? months[index] : null;
    }

    /// <summary>
    /// Returns the first inactive day from the reference day on. In a month without active days, this is always the first of the month, which
    /// may be before the reference day.
    /// </summary>
    public YearMonthDay GetNextUnavailableDay(DateTime refDate)
    {
        int fromDay = refDate.Day;
        for (var month = FirstOfMonth(refDate); ; month = month.AddMonths(1))
        {
            var day = new YearMonthDay(month);
            if (GetMonthlySchedule(day.Year, day.Month) is not { } schedule) return day;
            if (schedule.TryGetFirstInactiveDay(fromDay, out int inactiveDay)) return day with { Day = inactiveDay };
            if (day is { Year: 9999, Month: Month.December }) return new(DateTime.MaxValue);
            fromDay = 1;
        }
    }

    /// <summary>Returns a schedule with the days that are active in both.</summary>
    public AvailabilitySchedule And(AvailabilitySchedule other)
    {
        var intersection = new AvailabilitySchedule();
        foreach (var date in AvailableDates)
        {
            if (other.IsDayActive(date)) intersection.SetDayActive(date);
        }
        return intersection;
    }

    // The following methods activate the days of one occurrence from the given day on. They return the day after the occurrence and its gap.

    DateTime ActivateDays(IAvailabilityScheduleRecipe recipe, DateTime day)
    {
        for (int i = 0; i < recipe.PatternLengthInUnits; i++, day = day.AddDays(1)) SetDayActive(day);
        return day.AddDays(Gap(recipe));
    }

    DateTime ActivateWeeks(IAvailabilityScheduleRecipe recipe, DateTime day)
    {
        for (int i = 0; i < DaysPerWeek * recipe.PatternLengthInUnits; i++, day = day.AddDays(1))
        {
            if (recipe.IsDayOfWeekActive(day.DayOfWeek)) SetDayActive(day);
        }
        return day.AddDays(DaysPerWeek * Gap(recipe));
    }

    DateTime ActivateMonths(IAvailabilityScheduleRecipe recipe, DateTime day)
    {
        for (int i = 0; i < recipe.PatternLengthInUnits; i++)
        {
            var nextMonth = FirstOfMonth(day).AddMonths(1);
            for (; day < nextMonth; day = day.AddDays(1))
            {
                if (recipe.IsDayOfMonthActive(day.Day)) SetDayActive(day);
            }
        }
        return day.AddMonths(Gap(recipe));
    }

    DateTime ActivateWeekdaysOfMonths(IAvailabilityScheduleRecipe recipe, DateTime start)
    {
        var month = FirstOfMonth(start);
        for (int i = 0; i < recipe.PatternLengthInUnits; i++, month = month.AddMonths(1))
        {
            for (var day = month; day.Month == month.Month; day = day.AddDays(1))
            {
                if (day >= start && IsWeekdayOfMonthActive(recipe, day)) SetDayActive(day);
            }
        }
        return month.AddMonths(Gap(recipe));
    }

    DateTime ActivateQuarters(IAvailabilityScheduleRecipe recipe, DateTime day, ref int quarter)
    {
        for (int i = 0; i < recipe.PatternLengthInUnits; i++)
        {
            var next = NextQuarter(day, ref quarter);
            for (; day < next; day = day.AddDays(1))
            {
                if (day >= recipe.StartDate) SetDayActive(day);
            }
        }
        for (int i = 0; i < recipe.GapLengthInUnits; i++) day = NextQuarter(day, ref quarter);
        return day;
    }

    static bool IsWeekdayOfMonthActive(IAvailabilityScheduleRecipe recipe, DateTime day)
    {
        if (!recipe.IsDayOfWeekActive(day.DayOfWeek)) return false;
        // Week 1 is always the 1st to the 7th, whichever weekday the month begins with.
        int week = (day.Day - 1) / DaysPerWeek + 1;
        bool isInLastWeek = DateTime.DaysInMonth(day.Year, day.Month) - day.Day < DaysPerWeek;
        return isInLastWeek && recipe.IsLastWeekOfMonthActive() || recipe.IsWeekOfMonthActive(week);
    }

    static int Gap(IAvailabilityScheduleRecipe recipe) => Math.Max(0, recipe.GapLengthInUnits);

    static DateTime FirstOfMonth(DateTime day) => new(day.Year, day.Month, 1);

    /// <param name="quarter">The quarter of the month, 1 to 4. Each has 7 days, but the last one also has the rest of the month.</param>
    static DateTime FirstDayOfQuarter(DateTime day, int quarter) =>
        new(day.Year, day.Month, SerializableAvailabilityScheduleRecipe.StartingDayNumberForMonthQuarterNumber(quarter));

    static DateTime NextQuarter(DateTime day, ref int quarter)
    {
        quarter = quarter % 4 + 1;
        return FirstDayOfQuarter(quarter == 1 ? day.AddMonths(1) : day, quarter);
    }

    MonthlySchedule GetOrAddMonth(int year, Month month)
    {
        if (GetMonthlySchedule(year, month) is { } existing) return existing;
        var schedule = new MonthlySchedule(year, month);
        months.Insert(IndexAfter(year, month), schedule);
        return schedule;
    }

    /// <summary>Returns the index at which a later month would be inserted. Searches from the end, where days are usually added.</summary>
    int IndexAfter(int year, Month month)
    {
        int key = CalcSortingInt(year, month);
        int index = months.Count;
        while (index > 0 && CalcSortingInt(months[index - 1]) > key) index--;
        return index;
    }
}
