using Vell.Game.LiveEvents;

namespace Vell.Tests.LiveEvents;

public class ChallengeRotationTests
{
    static readonly AllChallengesScriptable catalogue = new()
    {
        startDate = new(Vantrel.DateAndTime.Month.September, 3, 2018),
        DailyChallengeList = Lists("d0", "d1", "d2"),
        WeeklyChallengeList = Lists("w0", "w1"),
        MonthlyChallengeList = Lists("m0", "m1", "m2", "m3", "m4"),
    };

    /// <summary>
    /// Each current list is written as its name and the day on which it expires. Before the start date, the first lists are used: the daily and the weekly one
    /// expire after their first turn, but the monthly one always expires at the end of the current month.
    /// </summary>
    [Theory]
    [InlineData("2018-09-03T23:59:59Z", "d0 2018-09-04, w0 2018-09-10, m0 2018-10-01")]
    [InlineData("2018-09-10T00:00:00Z", "d1 2018-09-11, w1 2018-09-17, m0 2018-10-01")]
    [InlineData("2018-12-15T12:00:00Z", "d1 2018-12-16, w0 2018-12-17, m3 2019-01-01")]
    [InlineData("2017-01-01T00:00:00Z", "d0 2018-09-04, w0 2018-09-10, m0 2017-02-01")]    // a clock that was set back
    public void Daily_weekly_and_monthly_challenge_lists_take_turns_from_the_start_date(string now, string expected) => Assert.Equal(expected, Describe(DateTime.Parse(now).ToUniversalTime()));

    [Fact]
    public void Through_a_whole_year_challenge_lists_change_exactly_at_their_announced_expiry()
    {
        var rotation = new ChallengeRotation(catalogue);
        var start = new DateTime(2028, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        var currentPeriods = rotation.At(start).ToDictionary(period => period.Type);
        int changes = 0;
        for (var now = start; now < start.AddYears(1); now = now.AddHours(1))
        {
            foreach (var period in rotation.At(now))
            {
                Assert.Equal(now >= currentPeriods[period.Type].Expiry, period != currentPeriods[period.Type]);
                if (period == currentPeriods[period.Type]) continue;
                Assert.NotEqual(currentPeriods[period.Type].List, period.List);
                currentPeriods[period.Type] = period;
                changes++;
            }
        }
        // The days, weeks and months that begin after the first day of this leap year.
        Assert.Equal(365 + 52 + 11, changes);
    }

    static string Describe(DateTime now) =>
        string.Join(", ", new ChallengeRotation(catalogue).At(now).Select(period => $"{period.List} {period.Expiry:yyyy-MM-dd}"));

    static List<WeakAssetReference> Lists(params string[] names) => [.. names.Select(name => new WeakAssetReference(name))];
}
