namespace Vell.Engine.Tests;

public class FrameStatisticsTests
{
    [Fact]
    public void Mean_percentile_and_worst_cover_the_latest_frames()
    {
        var times = new FrameStatistics();
        for (int i = 1; i <= 200; i++) times.Add(i);

        Assert.Equal((100.5, 198, 200), (times.Mean, times.Percentile(.99), times.Worst));
    }
}
