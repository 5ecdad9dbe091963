namespace Vell.Engine;

/// <summary>A clock that moves with the frames of its world, or when told, so that an hour passes in a second. Any thread may read it.</summary>
public sealed class ManualClock(DateTimeOffset? start = null) : TimeProvider
{
    long ticks = (start ?? new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero)).UtcTicks;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new(GetTimestamp(), TimeSpan.Zero);
    public override long GetTimestamp() => Interlocked.Read(ref ticks);
    public void Advance(TimeSpan time) => Interlocked.Add(ref ticks, time.Ticks);
}
