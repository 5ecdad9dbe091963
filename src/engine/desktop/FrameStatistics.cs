namespace Vell.Engine;

/// <summary>The durations of the latest frames, in seconds.</summary>
public sealed class FrameStatistics
{
    readonly float[] times = new float[1 << 14];
    int next;

    public int Count { get; private set; }

    public void Add(double seconds)
    {
        times[next] = (float)seconds;
        next = (next + 1) % times.Length;
        Count = Math.Min(Count + 1, times.Length);
    }

    public double Mean => Count == 0 ? 0 : times.Take(Count).Average();
    public double Worst => Percentile(1);

    /// <summary>Returns the time that this fraction of the frames didn't exceed. .99 is the usual measure of stutter.</summary>
    public double Percentile(double share)
    {
        if (Count == 0) return 0;
        float[] sorted = times[..Count];
        Array.Sort(sorted);
        return sorted[Math.Clamp((int)Math.Ceiling(share * Count) - 1, 0, Count - 1)];
    }

    public override string ToString() =>
        FormattableString.Invariant($"{Count} frames, mean {Mean * 1000:0.0} ms, 99% within {Percentile(.99) * 1000:0.0} ms, worst {Worst * 1000:0.0} ms");
}
