/*
 * Checks how recipes become a list of available days and how a schedule answers questions about
 * them. CreateRecipe builds a recipe from a start date, a unit, the lengths of pattern and gap and
 * the number of repetitions. AvailabilitySchedule expands one or more recipes into AvailableDates,
 * which stay sorted and free of duplicates. A TestWorld is created only where a test needs its
 * clock or expects an error in its log.
 */
using Vantrel.DateAndTime;
using Vantrel.Online.Availability;
using Vell.Engine.Testing;
using static Vantrel.Online.Availability.ScheduleMonthlyInput;
using static Vantrel.Online.Availability.ScheduleTimeUnit;

namespace Vell.Framework.Tests.DateAndTime;

public class AvailabilityScheduleTests
{
    /// <summary>Recipes with the days that they make available, as MM-dd. 2019 begins on a Tuesday.</summary>
    public static TheoryData<SerializableAvailabilityScheduleRecipe, string> Recipes => new()
    {
        { CreateRecipe(Daily, 2019, 1, 30, length: 3, gap: 2, times: 2), "01-30 01-31 02-01 02-04 02-05 02-06" },
        // A week begins on the weekday of the start, here a Wednesday, but a month always on the 1st.
        { CreateRecipe(Weekly, 2019, 1, 2, gap: 1, times: 2, weekdays: [DayOfWeek.Monday, DayOfWeek.Friday]), "01-04 01-07 01-18 01-21" },
        { CreateRecipe(Monthly, 2019, 1, 15, length: 2, gap: 1, times: 2, days: [1, 15, 31]),
            "01-15 01-31 02-01 02-15 04-01 04-15 05-01 05-15 05-31" },
        // The second Tuesday lies before the start. Week 5 is always the last one of the month.
        { CreateRecipe(Monthly, 2019, 1, 10, weekdays: [DayOfWeek.Tuesday], weeks: [2, 5]), "01-29" },
        { CreateRecipe(Monthly, 2019, 2, 1, weekdays: [DayOfWeek.Thursday], weeks: [4]), "02-28" },
        { CreateRecipe(Monthly, 2019, 2, 1, weekdays: [DayOfWeek.Thursday], weeks: [5]), "02-28" },
        // The quarters of a month begin on the 1st, 8th, 15th and 22nd.
        { CreateRecipe(QuarterMonthly, 2019, 2, 3, gap: 1, times: 4),
            "02-03 02-04 02-05 02-06 02-07 02-15 02-16 02-17 02-18 02-19 02-20 02-21 "
            + "03-01 03-02 03-03 03-04 03-05 03-06 03-07 03-15 03-16 03-17 03-18 03-19 03-20 03-21" },
        { CreateRecipe(Daily, 2019, 1, 1, times: 0), "" },
    };

    /// <summary>
    /// In the first recipe, 3 days from January 30 reach February 1, the gap takes February 2 and
    /// 3, and the second pattern runs from February 4 to 6. The dates are compared as one string,
    /// so their order counts as well.
    /// </summary>
    [Theory, MemberData(nameof(Recipes))]
    public void A_schedule_recipe_gives_the_expected_available_days(SerializableAvailabilityScheduleRecipe recipe, string expected)
    {
        var schedule = new AvailabilitySchedule(recipe);

        string[] days = [.. schedule.AvailableDates.Select(date => $"{date:MM-dd}")];
        Assert.Equal(expected, string.Join(' ', days));
        Assert.Equal(days.Length, schedule.NumTotalOccurrences);
        // An empty schedule gives 1970-01-01.
        Assert.Equal(days.FirstOrDefault("01-01"), $"{schedule.FirstOccurrenceDate:MM-dd}");
        Assert.Equal(days.LastOrDefault("01-01"), $"{schedule.LastOccurrenceDate:MM-dd}");
    }

    [Theory]
    [InlineData("2019-01-07", "2019-01-11")]
    [InlineData("2019-01-03", "2019-01-03")]
    [InlineData("2019-02-10", "2019-02-01")] // in a month without any available day, always the first of the month
    [InlineData("2019-03-01", "2019-03-04")]
    [InlineData("2019-12-15", "2020-02-01")]
    public void GetNextUnavailableDay_returns_the_first_day_without_availability(string from, string expected)
    {
        // The recipes are combined into one schedule: January 5 to 10, March 1 to 3, and 62 days
        // from December 1, which are the 31 of December and the 31 of January. The search from
        // December 15 therefore has to cross the end of the year and arrives at February 1.
        var schedule = new AvailabilitySchedule([
            CreateRecipe(Daily, 2019, 1, 5, length: 6), CreateRecipe(Daily, 2019, 3, 1, length: 3), CreateRecipe(Daily, 2019, 12, 1, length: 62)]);

        Assert.Equal(new YearMonthDay(DateTime.Parse(expected)), schedule.GetNextUnavailableDay(DateTime.Parse(from)));
    }

    [Fact]
    public void A_schedule_that_exceeds_the_calendar_is_cut_off_at_its_last_day()
    {
        // Ten million days are more than 27,000 years, but DateTime ends with the year 9999. As no
        // free day is left after 9995, the search returns the last day of the calendar.
        var schedule = new AvailabilitySchedule(CreateRecipe(Daily, 9990, 1, 1, length: 10_000_000));

        Assert.True(schedule.IsCutOff);
        Assert.Equal(new(DateTime.MaxValue), schedule.GetNextUnavailableDay(new(9995, 1, 1)));
    }

    [Fact]
    public void Days_of_a_schedule_can_be_set_in_any_order_and_count_only_once()
    {
        using var test = new TestWorld { ExpectsErrors = true };
        var schedule = new AvailabilitySchedule();
        // March is set twice and after May, yet it must appear once and first.
        foreach (int month in new[] { 5, 3, 4, 3 }) schedule.SetDayActive(2019, month, 10);
        // February 30 does not exist. It is logged as an error and adds no day.
        schedule.SetDayActive(2019, Month.February, 30);

        Assert.Equal([3, 4, 5], schedule.AvailableDates.Select(date => date.Month));
        Assert.Equal("Tried to set invalid date active: year: 2019 month: February day: 30", Assert.Single(test.Entries).Text);
    }

    [Fact]
    public void And_keeps_only_the_days_that_are_in_both_schedules()
    {
        // The schedules cover January 1 to 10 and January 5 to 20, so 5 to 10 remain.
        var intersection = new AvailabilitySchedule(CreateRecipe(Daily, 2019, 1, 1, length: 10))
            .And(new AvailabilitySchedule(CreateRecipe(Daily, 2019, 1, 5, length: 16)));

        Assert.Equal([5, 6, 7, 8, 9, 10], intersection.AvailableDates.Select(date => date.Day));
    }

    [Fact]
    public void Invalid_authored_dates_are_corrected()
    {
        // Year 0 stands for the current one. The clock of a test's world begins in 2030.
        using var test = new TestWorld();
        var date = new SerializableDate(Month.April, 31, year: 0);
        // April has 30 days, so day 31 becomes 30, and the year is taken from the world's clock.
        date.EnsureValidValues();

        Assert.Equal(new DateTime(2030, 4, 30), date.ToDateTime());
    }

    [Fact]
    public void Schedule_flags_that_authors_leave_out_are_off()
    {
        // The arrays are shorter than the ranges checked below. The first element stands for week
        // or day 1, so [false, true] switches on day 2 only, and whatever lies beyond the end of
        // an array counts as off.
        var recipe = new SerializableAvailabilityScheduleRecipe { daysOfWeek = [], weeksOfMonth = [true], daysOfMonth = [false, true] };
        recipe.AfterValuesSet();

        Assert.DoesNotContain(Enum.GetValues<DayOfWeek>(), recipe.IsDayOfWeekActive);
        Assert.Equal([1], Enumerable.Range(1, 5).Where(recipe.IsWeekOfMonthActive));
        Assert.Equal([2], Enumerable.Range(1, 31).Where(recipe.IsDayOfMonthActive));
    }

    /// <summary>The length of the pattern and the gap between its repetitions are in the given unit.</summary>
    static SerializableAvailabilityScheduleRecipe CreateRecipe(ScheduleTimeUnit unit, int year, int month, int day, int length = 1, int gap = 0,
        int times = 1, DayOfWeek[]? weekdays = null, int[]? weeks = null, int[]? days = null)
    {
        // Passing days selects the input by days of the month. Otherwise the monthly input goes by
        // weekdays and weeks, even if neither is given.
        var recipe = new SerializableAvailabilityScheduleRecipe
        {
            startDate = new(new DateTime(year, month, day)),
            recurrencePattern = unit,
            monthlyInputType = days == null ? DaysOfTheWeek : DaysOfTheMonth,
            patternLengthInUnits = length,
            gapLengthInUnits = gap,
            numPatternOccurrences = times,
        };
        // A list left at null sets no flags, so the callers name only what their unit needs.
        foreach (var weekday in weekdays ?? []) recipe.SetDayOfWeek(weekday, active: true);
        foreach (int week in weeks ?? []) recipe.SetWeekOfMonth(week, active: true);
        foreach (int dayOfMonth in days ?? []) recipe.SetDayOfMonth(dayOfMonth, active: true);
        return recipe;
    }
}
