/*
 * Checks which days a TimeWindow contains for each kind of bounds, with both limits included.
 */
namespace Vell.Framework.Tests.Core;

public class TimeWindowTests
{
    // The window goes from day 1 to day 3.
    [Theory]
    [InlineData(TimeWindow.BoundsType.StartToEnd, "0 1 2 3 4", "1 2 3")]
    [InlineData(TimeWindow.BoundsType.AfterStart, "0 1 4", "1 4")]
    [InlineData(TimeWindow.BoundsType.BeforeEnd, "0 3 4", "0 3")]
    [InlineData(TimeWindow.BoundsType.Always, "0 4", "0 4")]
    public void A_time_window_includes_its_start_and_end(TimeWindow.BoundsType bounds, string testedDays, string expectedDays)
    {
        var firstDay = new DateTime(2030, 1, 1);
        var window = new TimeWindow { Bounds = bounds, StartDateTime = firstDay.AddDays(1), EndDateTime = firstDay.AddDays(3) };

        // Keeps the tested days that the window accepts, in their order, so one string comparison
        // finds both missing and surplus days. AfterStart ignores the end, so day 4 passes;
        // BeforeEnd ignores the start, so day 0 passes.
        var daysInWindow = testedDays.Split(' ').Where(day => window.DateTimeFallsWithinWindow(firstDay.AddDays(int.Parse(day))));
        Assert.Equal(expectedDays, string.Join(' ', daysInWindow));
    }
}
