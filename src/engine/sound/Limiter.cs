namespace Vell.Engine;

/// <summary>
/// Keeps the sum of many sounds below full scale without distorting it: it sees each peak a moment early and lowers the volume smoothly.
/// </summary>
sealed class Limiter
{
    /// <summary>Frames by which the output is late.</summary>
    public const int Delay = 64;

    const float Ceiling = .97f;
    const int Mask = 127;
    static readonly float Release = 1 - MathF.Exp(-1 / (.12f * Sound.SampleRate));

    readonly float[] waiting = new float[Delay * 2], applied = new float[Delay];

    // Gains that could still be the lowest within the delay: rising, the oldest first.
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

            int at = (int)(time % Delay);
            sum += held - applied[at];
            applied[at] = held;
            float gain = (float)(sum / Delay);

            output[i] = waiting[at * 2] * gain;
            output[i + 1] = waiting[at * 2 + 1] * gain;
            waiting[at * 2] = input[i];
            waiting[at * 2 + 1] = input[i + 1];
        }
    }

    float LowestGain(float peak)
    {
        float wanted = peak > Ceiling ? Ceiling / peak : 1;
        while (newest >= oldest && candidates[newest & Mask] >= wanted) newest--;
        newest++;
        candidates[newest & Mask] = wanted;
        times[newest & Mask] = time;
        if (times[oldest & Mask] < time - Delay) oldest++;
        return candidates[oldest & Mask];
    }
}
