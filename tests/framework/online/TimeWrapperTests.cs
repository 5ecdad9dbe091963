using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

public class TimeWrapperTests
{
    [Fact]
    public void A_timer_expires_after_its_duration_and_never_without_a_start()
    {
        const double Start = 1000, Duration = 10;
        // The start is in seconds since 1970, rounded to milliseconds.
        var timer = new TimeWrapper(Start + .0004);

        Assert.False(timer.IsExpired(DateTime.UnixEpoch.AddSeconds(Start + 9), Duration));
        Assert.True(timer.IsExpired(DateTime.UnixEpoch.AddSeconds(Start + 10), Duration));
        Assert.Equal(TimeSpan.FromSeconds(-5), timer.TimeRemaining(DateTime.UnixEpoch.AddSeconds(Start + 15), Duration));

        // A negative start time means that the timer hasn't started.
        Assert.False(new TimeWrapper(-1).IsExpired(DateTime.MaxValue, Duration));
    }
}
