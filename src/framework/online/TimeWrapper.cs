namespace Vell.Framework.Online;

/// <summary>A timer that knows when it began; how long it runs is up to who asks.</summary>
public interface ITimeWrapper
{
    DateTime UTCStartDateTime { get; }
    bool IsExpired(DateTime currentUTCDateTime, double durationInSeconds);

    /// <summary>Negative once the time is over.</summary>
    TimeSpan TimeRemaining(DateTime currentUTCDateTime, double durationInSeconds);
}

/// <summary>A negative start means a timer that has not begun: it never expires.</summary>
public sealed class TimeWrapper(double epochUTCStartTime) : ITimeWrapper
{
    public DateTime UTCStartDateTime { get; set; } = DateTime.UnixEpoch + Seconds(epochUTCStartTime);

    public bool IsExpired(DateTime currentUTCDateTime, double durationInSeconds) =>
        epochUTCStartTime >= 0 && currentUTCDateTime >= UTCStartDateTime + Seconds(durationInSeconds);

    public TimeSpan TimeRemaining(DateTime currentUTCDateTime, double durationInSeconds) =>
        UTCStartDateTime + Seconds(durationInSeconds) - currentUTCDateTime;

    /// <summary>To the nearest millisecond.</summary>
    static TimeSpan Seconds(double seconds) => TimeSpan.FromMilliseconds((long)Math.Round(1000 * seconds, MidpointRounding.AwayFromZero));
}
