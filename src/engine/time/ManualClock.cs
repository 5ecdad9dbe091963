namespace Vell.Engine;

/// <summary>A clock that moves with the frames of its world, or when told, so that an hour passes in a second. Any thread may read it.</summary>
public sealed class ManualClock(DateTimeOffset? start = null) : TimeProvider
{
    long ticks = (start ?? new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero)).UtcTicks, asleep;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new(GetTimestamp() + Interlocked.Read(ref asleep), TimeSpan.Zero);
    public override long GetTimestamp() => Interlocked.Read(ref ticks);
    public void Advance(TimeSpan time) => Interlocked.Add(ref ticks, time.Ticks);

    /// <summary>As if the computer had slept: the date goes on, but no time has passed for who measures it.</summary>
    public void Sleep(TimeSpan time) => Interlocked.Add(ref asleep, time.Ticks);
}
