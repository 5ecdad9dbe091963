namespace Vell.Framework.Online;

/// <summary>A timer that stores only its start time. Callers pass the duration.</summary>
public interface ITimeWrapper
{
    DateTime UTCStartDateTime { get; }
    bool IsExpired(DateTime currentUTCDateTime, double durationInSeconds);

    /// <summary>Negative once the timer has expired.</summary>
    TimeSpan TimeRemaining(DateTime currentUTCDateTime, double durationInSeconds);
}

/// <summary>A timer that starts at the given Unix time. If that is negative, the timer hasn't started and never expires.</summary>
public sealed class TimeWrapper(double epochUTCStartTime) : ITimeWrapper
{
    public DateTime UTCStartDateTime { get; set; } = DateTime.UnixEpoch + Seconds(epochUTCStartTime);

    public bool IsExpired(DateTime currentUTCDateTime, double durationInSeconds) =>
        epochUTCStartTime >= 0 && currentUTCDateTime >= UTCStartDateTime + Seconds(durationInSeconds);

    public TimeSpan TimeRemaining(DateTime currentUTCDateTime, double durationInSeconds) =>
        UTCStartDateTime + Seconds(durationInSeconds) - currentUTCDateTime;

    /// <summary>Rounds to the nearest millisecond.</summary>
    static TimeSpan Seconds(double seconds) => TimeSpan.FromMilliseconds((long)Math.Round(1000 * seconds, MidpointRounding.AwayFromZero));
}
