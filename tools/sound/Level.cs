namespace Vell.SoundRenderer;

/// <summary>Loudness after ITU-R BS.1770, and the peak control used on everything that leaves the program.</summary>
public static class Level
{
    static float[] Weight(float[] x)
    {
        var y = new float[x.Length];
        double a0 = 1, b0 = 1.53084123005035, b1 = -2.65097999515473, b2 = 1.16907907992159, a1 = -1.66365511325602, a2 = .712595428073225;
        double c1 = -1.98904698463, c2 = .98907028485; // high pass at 38 Hz
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0, u1 = 0, u2 = 0;
        for (int i = 0; i < x.Length; i++)
        {
            double v = (b0 * x[i] + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2) / a0;
            x2 = x1;
            x1 = x[i];
            double w = v - 2 * y1 + y2 - c1 * u1 - c2 * u2;
            y2 = y1;
            y1 = v;
            u2 = u1;
            u1 = w;
            y[i] = (float)w;
        }
        return y;
    }

    static double[] Blocks(Stereo s, int channels, double seconds)
    {
        int n = (int)(seconds * Dsp.Rate), step = n / 4;
        var l = Weight(s.L);
        var r = channels == 2 ? Weight(s.R) : null;
        var result = new List<double>();
        for (int at = 0; at == 0 || at + n <= s.Length; at += step)
        {
            double sum = 0;
            for (int i = at; i < Math.Min(at + n, s.Length); i++)
                sum += l[i] * l[i] + (r == null ? 0 : r[i] * r[i]);
            result.Add(sum / n);
        }
        return [.. result];
    }

    static double Lufs(double power) => -.691 + 10 * Math.Log10(Math.Max(power, 1e-12));

    /// <summary>Loudness of a whole piece, quiet passages left out.</summary>
    public static double Integrated(Stereo s)
    {
        var loud = Blocks(s, 2, .4).Where(p => Lufs(p) > -70).ToArray();
        if (loud.Length == 0) return -70;
        double gate = Lufs(loud.Average()) - 10;
        return Lufs(loud.Where(p => Lufs(p) > gate).Average());
    }

    /// <summary>Loudness of the loudest fifth of a second: what a short effect is judged by.</summary>
    public static double Momentary(Stereo s) => Lufs(Blocks(s, 1, .2).Max());

    /// <summary>Look-ahead limiter: never above the ceiling, no clicks.</summary>
    public static void Limit(Stereo s, double ceilingDb, double releaseSeconds = .12)
    {
        float ceiling = Dsp.Gain(ceilingDb);
        int look = Dsp.Rate / 350;
        var need = new float[s.Length + look];
        for (int i = 0; i < need.Length; i++)
        {
            float p = i < s.Length ? Math.Max(Math.Abs(s.L[i]), Math.Abs(s.R[i])) : 0;
            need[i] = p > ceiling ? ceiling / p : 1;
        }
        // Lowest need within the look-ahead window, then smoothed by a moving average of the same length.
        var lowest = new float[s.Length];
        var queue = new LinkedList<int>();
        for (int i = 0; i < need.Length; i++)
        {
            while (queue.Count > 0 && need[queue.Last!.Value] >= need[i]) queue.RemoveLast();
            queue.AddLast(i);
            if (queue.First!.Value < i - look) queue.RemoveFirst();
            if (i - look >= 0 && i - look < lowest.Length) lowest[i - look] = need[queue.First.Value];
        }
        float release = 1 - MathF.Exp(-1f / (float)(releaseSeconds * Dsp.Rate)), hold = 1;
        var ring = new float[look];
        Array.Fill(ring, 1f);
        double sum = look;
        for (int i = 0; i < s.Length; i++)
        {
            hold = lowest[i] < hold ? lowest[i] : hold + release * (lowest[i] - hold);
            sum += hold - ring[i % look];
            ring[i % look] = hold;
            float g = (float)(sum / look);
            s.L[i] = Math.Clamp(s.L[i] * g, -ceiling, ceiling);
            s.R[i] = Math.Clamp(s.R[i] * g, -ceiling, ceiling);
        }
    }
}
