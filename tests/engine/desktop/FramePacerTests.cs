/*
 * Checks the frame timing of FramePacer with made-up clock readings in seconds, so that no test
 * depends on the speed of the machine. Begin takes the time at which a frame starts and returns
 * the step for it, and NextStart then tells when the next frame is due. GetSwapInterval is static
 * and needs no pacer.
 */
namespace Vell.Engine.Tests;

public class FramePacerTests
{
    [Fact]
    public void Frame_steps_are_even_despite_jitter_and_no_time_is_lost()
    {
        const double Interval = 1 / 60.0;
        const int LongFrame = 301;
        var pacer = new FramePacer(Interval);
        // Two neighbouring frames can be off by up to 6 ms against each other (-.003, then .003),
        // yet the steps may vary by only 1 ms.
        double[] jitter = [0, .002, -.002, .001, -.003, .003];
        double firstStep = pacer.Begin(0), sumOfSteps = 0, now = 0;
        for (int i = 1; i <= 600; i++)
        {
            // The long frame takes three intervals instead of one.
            now = (i + (i >= LongFrame ? 2 : 0)) * Interval + jitter[i % jitter.Length];
            double step = pacer.Begin(now), expectedStep = (i == LongFrame ? 3 : 1) * Interval;
            sumOfSteps += step;
            Assert.InRange(step, expectedStep - .001, expectedStep + .001);
        }

        Assert.Equal(Interval, firstStep);
        // Frame 600 has no jitter (600 % 6 = 0), so now is 602 / 60, about 10.033 seconds. The
        // step of Begin(0) isn't in the sum, because no time had passed before it.
        Assert.Equal(now, sumOfSteps, .005);
    }

    [Fact]
    public void The_next_frame_starts_in_time_even_if_the_system_rounds_the_refresh_rate_down()
    {
        const double ReportedRate = 59, ActualRate = 59.997;
        var pacer = new FramePacer(1 / ReportedRate);
        pacer.Begin(0);
        // The reported interval is 1 / 59 = .01695 seconds, but the monitor refreshes every
        // .01667. A frame that waited for the reported time would miss a refresh.
        Assert.InRange(pacer.NextStart, .016, 1 / ActualRate);
    }

    /// <summary>
    /// 59 / 30 = 1.97 has to give 2, but 90 / 60 = 1.5 has to give 1, so neither rounding down nor
    /// rounding halves up would pass.
    /// </summary>
    [Theory]
    [InlineData(60, 60, 1)]
    [InlineData(60, 30, 2)]
    [InlineData(59, 30, 2)]  // really 60 Hz, rounded down by the system
    [InlineData(90, 60, 1)]
    [InlineData(144, 60, 2)]
    [InlineData(144, -1, 1)] // -1 asks for the full refresh rate
    public void A_frame_is_shown_for_a_whole_number_of_monitor_refreshes(int refreshRate, int frameRate, int expected) =>
        Assert.Equal(expected, FramePacer.GetSwapInterval(refreshRate, frameRate));
}
