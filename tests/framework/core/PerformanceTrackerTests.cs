using Kestra.Vantrel.Util;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public class PerformanceTrackerTests
{
    [Fact]
    public void The_average_frame_rate_is_updated_at_intervals()
    {
        using var test = new TestWorld();
        var tracker = test.Add<PerformanceTracker>();

        // The first interval ends after half a second. Until then, the target frame rate is reported.
        test.Step(4, seconds: .1);
        Assert.Equal(60, tracker.AverageFPS);
        test.Step(2, seconds: .1);
        Assert.Equal(10, tracker.AverageFPS, 3);
    }
}
