namespace Vell.Engine;

/// <summary>
/// A clock that advances with the frames of its world or when told to, so that an hour can pass in a second. Can be read from any thread.
/// </summary>
public sealed class ManualClock(DateTimeOffset? start = null) : TimeProvider
{
    long ticks = (start ?? new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero)).UtcTicks, sleptTicks;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new(GetTimestamp() + Interlocked.Read(ref sleptTicks), TimeSpan.Zero);
    public override long GetTimestamp() => Interlocked.Read(ref ticks);
    public void Advance(TimeSpan time) => Interlocked.Add(ref ticks, time.Ticks);

    /// <summary>Simulates that the computer was asleep: the date advances, but timestamps don't.</summary>
    public void Sleep(TimeSpan time) => Interlocked.Add(ref sleptTicks, time.Ticks);
}
