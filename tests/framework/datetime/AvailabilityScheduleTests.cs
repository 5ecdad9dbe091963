using Vantrel.DateAndTime;
using Vantrel.Online;
using Vantrel.Online.Availability;
using Vell.Engine.Testing;
using static Vantrel.Online.Availability.ScheduleMonthlyInput;
using static Vantrel.Online.Availability.ScheduleTimeUnit;

namespace Vell.Framework.Tests.DateAndTime;

public class AvailabilityScheduleTests
{
    public static TheoryData<SerializableAvailabilityScheduleRecipe, string> Recipes => new()
    {
        { Recipe(Daily, 2019, 1, 30, length: 3, gap: 2, times: 2), "01-30 01-31 02-01 02-04 02-05 02-06" },
        { Recipe(Weekly, 2019, 1, 2, gap: 1, times: 2, weekdays: [DayOfWeek.Monday, DayOfWeek.Friday]), "01-04 01-07 01-18 01-21" },
        { Recipe(Monthly, 2019, 1, 15, length: 2, gap: 1, times: 2, days: [1, 15, 31]),
            "01-15 01-31 02-01 02-15 04-01 04-15 05-01 05-15 05-31" },
        // The second Tuesday lies before the start.
        { Recipe(Monthly, 2019, 1, 10, weekdays: [DayOfWeek.Tuesday], weeks: [2, 5]), "01-29" },
        { Recipe(Monthly, 2019, 2, 1, weekdays: [DayOfWeek.Thursday], weeks: [4]), "02-28" },
        { Recipe(Monthly, 2019, 2, 1, weekdays: [DayOfWeek.Thursday], weeks: [5]), "02-28" },
        { Recipe(QuarterMonthly, 2019, 2, 3, gap: 1, times: 4),
            "02-03 02-04 02-05 02-06 02-07 02-15 02-16 02-17 02-18 02-19 02-20 02-21 "
            + "03-01 03-02 03-03 03-04 03-05 03-06 03-07 03-15 03-16 03-17 03-18 03-19 03-20 03-21" },
        { Recipe(Daily, 2019, 1, 1, times: 0), "" },
    };

    [Theory, MemberData(nameof(Recipes))]
    public void A_schedule_recipe_gives_the_expected_available_days(SerializableAvailabilityScheduleRecipe recipe, string expected)
    {
        var schedule = new AvailabilitySchedule(recipe);

        string[] days = [.. schedule.AvailableDates.Select(date => $"{date:MM-dd}")];
        Assert.Equal(expected, string.Join(' ', days));
        Assert.Equal(days.Length, schedule.NumTotalOccurrences);
        Assert.Equal(days.FirstOrDefault("01-01"), $"{schedule.FirstOccurrenceDate:MM-dd}");
        Assert.Equal(days.LastOrDefault("01-01"), $"{schedule.LastOccurrenceDate:MM-dd}");
    }

    [Theory]
    [InlineData("2019-01-07", "2019-01-11")]
    [InlineData("2019-01-03", "2019-01-03")]
    [InlineData("2019-02-10", "2019-02-01")]
    [InlineData("2019-03-01", "2019-03-04")]
    [InlineData("2019-12-15", "2020-02-01")]
    public void GetNextUnavailableDay_returns_the_first_day_without_availability(string from, string expected)
    {
        var schedule = new AvailabilitySchedule([
            Recipe(Daily, 2019, 1, 5, length: 6), Recipe(Daily, 2019, 3, 1, length: 3), Recipe(Daily, 2019, 12, 1, length: 62)]);

        Assert.Equal(new YearMonthDay(DateTime.Parse(expected)), schedule.GetNextUnavailableDay(DateTime.Parse(from)));
    }

    [Fact]
    public void A_schedule_that_exceeds_the_calendar_is_cut_off_at_its_last_day()
    {
        var schedule = new AvailabilitySchedule(Recipe(Daily, 9990, 1, 1, length: 10_000_000));

        Assert.True(schedule.IsCutOff);
        Assert.Equal(new(DateTime.MaxValue), schedule.GetNextUnavailableDay(new(9995, 1, 1)));
    }

    [Fact]
    public void Days_of_a_schedule_can_be_set_in_any_order_and_count_only_once()
    {
        using var world = new TestWorld { ExpectsErrors = true };
        var schedule = new AvailabilitySchedule();
        foreach (int month in new[] { 5, 3, 4, 3 }) schedule.SetDayActive(2019, month, 10);
        schedule.SetDayActive(2019, Month.February, 30);

        Assert.Equal([3, 4, 5], schedule.AvailableDates.Select(date => date.Month));
        Assert.Equal("Tried to set invalid date active: year: 2019 month: February day: 30", Assert.Single(world.Entries).Text);
    }

    [Fact]
    public void And_keeps_only_the_days_that_are_in_both_schedules()
    {
        var intersection = new AvailabilitySchedule(Recipe(Daily, 2019, 1, 1, length: 10))
            .And(new AvailabilitySchedule(Recipe(Daily, 2019, 1, 5, length: 16)));

        Assert.Equal((5, 10, 6), (intersection.FirstOccurrenceDate.Day, intersection.LastOccurrenceDate.Day, intersection.NumTotalOccurrences));
    }

    [Fact]
    public void Invalid_authored_dates_are_corrected()
    {
        using var world = new TestWorld();
        var date = new SerializableDate(Month.April, 31, 0);
        date.EnsureValidValues();

        Assert.Equal(new DateTime(2030, 4, 30), date.ToDateTime());
    }

    [Fact]
    public void Schedule_flags_that_authors_leave_out_are_off()
    {
        var recipe = new SerializableAvailabilityScheduleRecipe { daysOfWeek = [], weeksOfMonth = [true], daysOfMonth = [false, true] };
        recipe.AfterValuesSet();

        Assert.DoesNotContain(Enum.GetValues<DayOfWeek>(), recipe.IsDayOfWeekActive);
        Assert.Equal([1], Enumerable.Range(1, 5).Where(recipe.IsWeekOfMonthActive));
        Assert.Equal([2], Enumerable.Range(1, 31).Where(recipe.IsDayOfMonthActive));
    }

    [Theory]
    [InlineData("VIP", true)]
    [InlineData("vip banned", false)]
    [InlineData("vip new old", false)]
    [InlineData("vip new", true)]
    [InlineData("new", false)]
    public void A_tag_filter_respects_its_inclusion_and_exclusion_lists(string tags, bool expected)
    {
        var filter = new SerializableTagFilter { inclusionTagsAny = ["vip"], exclusionTagsAny = ["Banned"], exclusionTagsAll = ["new", "old"] };

        Assert.Equal(expected, filter.GenerateTagFilter().IsSatisfiedByTagSet(new MutableTagSet(tags.Split(' '))));
        Assert.True(new MutableTagFilter().IsSatisfiedByTagSet(new MutableTagSet(tags.Split(' '))));
    }

    static SerializableAvailabilityScheduleRecipe Recipe(ScheduleTimeUnit unit, int year, int month, int day, int length = 1, int gap = 0,
        int times = 1, DayOfWeek[]? weekdays = null, int[]? weeks = null, int[]? days = null)
    {
        var recipe = new SerializableAvailabilityScheduleRecipe
        {
            startDate = new(new DateTime(year, month, day)),
            recurrencePattern = unit,
            monthlyInputType = days == null ? DaysOfTheWeek : DaysOfTheMonth,
            patternLengthInUnits = length,
            gapLengthInUnits = gap,
            numPatternOccurrences = times,
        };
        foreach (var weekday in weekdays ?? []) recipe.SetDayOfWeek(weekday, true);
        foreach (int week in weeks ?? []) recipe.SetWeekOfMonth(week, true);
        foreach (int dayOfMonth in days ?? []) recipe.SetDayOfMonth(dayOfMonth, true);
        return recipe;
    }
}
