/*
 * Adds the times 1 to 200, whose mean is (1 + 200) / 2 = 100.5 and of which 99% (198 of 200) are
 * at most 198.
 */
namespace Vell.Engine.Tests;

public class FrameStatisticsTests
{
    [Fact]
    public void Frame_statistics_give_the_mean_percentile_and_worst_frame_time()
    {
        var times = new FrameStatistics();
        for (int i = 1; i <= 200; i++) times.Add(i);

        Assert.Equal((100.5, 198, 200), (times.Mean, times.Percentile(.99), times.Worst));
    }
}
