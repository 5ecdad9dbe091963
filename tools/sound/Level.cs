namespace Vell.SoundRenderer;

/// <summary>Measures loudness according to ITU-R BS.1770, and limits the peaks of all sounds that are written.</summary>
public static class Level
{
    static float[] Weight(float[] input)
    {
        var output = new float[input.Length];
        double a0 = 1, b0 = 1.53084123005035, b1 = -2.65097999515473, b2 = 1.16907907992159, a1 = -1.66365511325602, a2 = .712595428073225;
        double c1 = -1.98904698463, c2 = .98907028485; // high pass at 38 Hz
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0, u1 = 0, u2 = 0;
        for (int i = 0; i < input.Length; i++)
        {
            double shelfOutput = (b0 * input[i] + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2) / a0;
            x2 = x1;
            x1 = input[i];
            double highPassOutput = shelfOutput - 2 * y1 + y2 - c1 * u1 - c2 * u2;
            y2 = y1;
            y1 = shelfOutput;
            u2 = u1;
            u1 = highPassOutput;
            output[i] = (float)highPassOutput;
        }
        return output;
    }

    static double[] Blocks(Stereo sound, int channels, double seconds)
    {
        int blockLength = (int)(seconds * Dsp.Rate), step = blockLength / 4;
        var left = Weight(sound.L);
        var right = channels == 2 ? Weight(sound.R) : null;
        var result = new List<double>();
        for (int start = 0; start == 0 || start + blockLength <= sound.Length; start += step)
        {
            double sum = 0;
            for (int i = start; i < Math.Min(start + blockLength, sound.Length); i++)
                sum += left[i] * left[i] + (right == null ? 0 : right[i] * right[i]);
            result.Add(sum / blockLength);
        }
        return [.. result];
    }

    static double Lufs(double power) => -.691 + 10 * Math.Log10(Math.Max(power, 1e-12));

    /// <summary>Returns the loudness of a whole piece without its quiet passages, in LUFS.</summary>
    public static double Integrated(Stereo sound)
    {
        var loud = Blocks(sound, 2, .4).Where(p => Lufs(p) > -70).ToArray();
        if (loud.Length == 0) return -70;
        double gate = Lufs(loud.Average()) - 10;
        return Lufs(loud.Where(p => Lufs(p) > gate).Average());
    }

    /// <summary>Returns the loudness of the loudest fifth of a second, in LUFS, by which short effects are measured.</summary>
    public static double Momentary(Stereo sound) => Lufs(Blocks(sound, 1, .2).Max());

    /// <summary>Applies a look-ahead limiter, which keeps the sound below the ceiling without clicks.</summary>
    public static void Limit(Stereo sound, double ceilingDb, double releaseSeconds = .12)
    {
        float ceiling = Dsp.Gain(ceilingDb);
        int lookAhead = Dsp.Rate / 350;
        var neededGains = new float[sound.Length + lookAhead];
        for (int i = 0; i < neededGains.Length; i++)
        {
            float peak = i < sound.Length ? Math.Max(Math.Abs(sound.L[i]), Math.Abs(sound.R[i])) : 0;
            neededGains[i] = peak > ceiling ? ceiling / peak : 1;
        }
        // Finds the lowest gain within the look-ahead window. The next loop smooths it by a moving average of the same length.
        var lowest = new float[sound.Length];
        var queue = new LinkedList<int>();
        for (int i = 0; i < neededGains.Length; i++)
        {
            while (queue.Count > 0 && neededGains[queue.Last!.Value] >= neededGains[i]) queue.RemoveLast();
            queue.AddLast(i);
            if (queue.First!.Value < i - lookAhead) queue.RemoveFirst();
            if (i - lookAhead >= 0 && i - lookAhead < lowest.Length) lowest[i - lookAhead] = neededGains[queue.First.Value];
        }
        float release = 1 - MathF.Exp(-1f / (float)(releaseSeconds * Dsp.Rate)), hold = 1;
        var ring = new float[lookAhead];
        Array.Fill(ring, 1f);
        double sum = lookAhead;
        for (int i = 0; i < sound.Length; i++)
        {
            hold = lowest[i] < hold ? lowest[i] : hold + release * (lowest[i] - hold);
            sum += hold - ring[i % lookAhead];
            ring[i % lookAhead] = hold;
            float gain = (float)(sum / lookAhead);
            sound.L[i] = Math.Clamp(sound.L[i] * gain, -ceiling, ceiling);
            sound.R[i] = Math.Clamp(sound.R[i] * gain, -ceiling, ceiling);
        }
    }
}
