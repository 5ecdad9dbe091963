namespace Vell.Engine.Tests;

public class FramePacerTests
{
    [Fact]
    public void Frame_steps_are_even_despite_jitter_and_no_time_is_lost()
    {
        var pacer = new FramePacer(1 / 60.0);
        double[] jitter = [0, .002, -.002, .001, -.003, .003];
        double first = pacer.Begin(0), sum = 0, last = 0;
        for (int i = 1; i <= 600; i++)
        {
            // Frame 301 takes three intervals.
            last = (i + (i > 300 ? 2 : 0)) / 60.0 + jitter[i % jitter.Length];
            double step = pacer.Begin(last);
            sum += step;
            Assert.InRange(step, (i == 301 ? 3 : 1) / 60.0 - .001, (i == 301 ? 3 : 1) / 60.0 + .001);
        }

        Assert.Equal(1 / 60.0, first);
        Assert.Equal(last, sum, .005);
    }

    [Fact]
    public void The_next_frame_starts_in_time_even_if_the_system_rounds_the_refresh_rate_down()
    {
        var pacer = new FramePacer(1 / 59.0);
        pacer.Begin(0);
        Assert.InRange(pacer.NextStart, .016, 1 / 59.997);
    }

    [Theory]
    [InlineData(60, 60, 1)]
    [InlineData(60, 30, 2)]
    [InlineData(59, 30, 2)]
    [InlineData(90, 60, 1)]
    [InlineData(144, 60, 2)]
    [InlineData(144, -1, 1)]
    public void A_frame_is_shown_for_a_whole_number_of_monitor_refreshes(int refreshRate, int frameRate, int expected) =>
        Assert.Equal(expected, FramePacer.GetSwapInterval(refreshRate, frameRate));
}
