namespace Vell.Engine;

/// <summary>A clock that only moves when told, so that an hour passes in a second.</summary>
public sealed class ManualClock(DateTimeOffset? start = null) : TimeProvider
{
    DateTimeOffset now = start ?? new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => now;
    public override long GetTimestamp() => now.Ticks;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public void Advance(TimeSpan time) => now += time;
}
