namespace Vell.Engine;

/// <summary>
/// A limiter that keeps the sum of many sounds below full scale without distorting it: it looks ahead for peaks and lowers the volume
/// smoothly.
/// </summary>
sealed class Limiter
{
    /// <summary>The delay of the output, in frames.</summary>
    public const int Delay = 64;

    const float Ceiling = .97f;
    const int Mask = 127;
    static readonly float Release = 1 - MathF.Exp(-1 / (.12f * Sound.SampleRate));

    readonly float[] waiting = new float[Delay * 2], applied = new float[Delay];

    // The gains that may still become the lowest within the delay, in rising order, the oldest first.
    readonly float[] candidates = new float[Mask + 1];
    readonly long[] times = new long[Mask + 1];
    int oldest, newest = -1;

    float held = 1;
    double sum = Delay;
    long time;

    public Limiter() => Array.Fill(applied, 1);

    public void Run(ReadOnlySpan<float> input, Span<float> output)
    {
        for (int i = 0; i < input.Length; i += 2, time++)
        {
            float lowest = LowestGain(Math.Max(Math.Abs(input[i]), Math.Abs(input[i + 1])));
            held = lowest < held ? lowest : held + Release * (lowest - held);
            if (held > .9999f) held = 1;

            int index = (int)(time % Delay);
            sum += held - applied[index];
            applied[index] = held;
            float gain = (float)(sum / Delay);

            output[i] = waiting[index * 2] * gain;
            output[i + 1] = waiting[index * 2 + 1] * gain;
            waiting[index * 2] = input[i];
            waiting[index * 2 + 1] = input[i + 1];
        }
    }

    float LowestGain(float peak)
    {
        float gain = peak > Ceiling ? Ceiling / peak : 1;
        while (newest >= oldest && candidates[newest & Mask] >= gain) newest--;
        newest++;
        candidates[newest & Mask] = gain;
        times[newest & Mask] = time;
        if (times[oldest & Mask] < time - Delay) oldest++;
        return candidates[oldest & Mask];
    }
}
