namespace Vell.Engine;

/// <summary>
/// A limiter that keeps the sum of many sounds below full scale without distorting it: it looks ahead for peaks and lowers the volume
/// smoothly.
/// </summary>
sealed class Limiter
{
    /// <summary>The delay of the output, in audio frames.</summary>
    public const int Delay = 64;

    const float Ceiling = .97f;

    /// <summary>Limits indices to the length of the buffers for candidates, a power of two that is greater than the delay.</summary>
    const int Mask = 127;

    /// <summary>The fraction by which the gain approaches a higher one with each frame. After .12 s, about two thirds of the way are done.</summary>
    static readonly float Release = 1 - MathF.Exp(-1 / (.12f * Sound.SampleRate));

    readonly float[] delayedSamples = new float[Delay * 2];

    /// <summary>The gains of the latest frames. Their mean is applied, so that the volume changes smoothly.</summary>
    readonly float[] latestGains = new float[Delay];

    // The gains that may still become the lowest within the delay, in rising order, the oldest first.
    readonly float[] candidates = new float[Mask + 1];
    readonly long[] times = new long[Mask + 1];
    int oldest, newest = -1;

    float currentGain = 1;

    /// <summary>The sum of the latest gains.</summary>
    double sum = Delay;
    long time;

    public Limiter() => Array.Fill(latestGains, 1);

    public void Run(ReadOnlySpan<float> input, Span<float> output)
    {
        for (int i = 0; i < input.Length; i += 2, time++)
        {
            float lowest = LowestGain(Math.Max(Math.Abs(input[i]), Math.Abs(input[i + 1])));
            currentGain = lowest < currentGain ? lowest : currentGain + Release * (lowest - currentGain);
            if (currentGain > .9999f) currentGain = 1;

            int index = (int)(time % Delay);
            sum += currentGain - latestGains[index];
            latestGains[index] = currentGain;
            float gain = (float)(sum / Delay);

            output[i] = delayedSamples[index * 2] * gain;
            output[i + 1] = delayedSamples[index * 2 + 1] * gain;
            delayedSamples[index * 2] = input[i];
            delayedSamples[index * 2 + 1] = input[i + 1];
        }
    }

    /// <summary>Returns the lowest gain that any frame within the delay needs, including a new one with this peak.</summary>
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
