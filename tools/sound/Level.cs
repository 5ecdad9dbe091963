namespace Vell.SoundRenderer;

/// <summary>Measures loudness according to ITU-R BS.1770, and limits the peaks of all sounds that are written.</summary>
public static class Level
{
    /// <summary>Filters one channel as the standard asks, so that each frequency counts as much as it adds to the loudness that people hear.</summary>
    static float[] ApplyWeighting(float[] input)
    {
        var output = new float[input.Length];
        // The standard's filters: a high shelf, which raises the treble, and then a high pass at 38 Hz.
        double a0 = 1, b0 = 1.53084123005035, b1 = -2.65097999515473, b2 = 1.16907907992159, a1 = -1.66365511325602, a2 = .712595428073225;
        double c1 = -1.98904698463, c2 = .98907028485;
        // The last two values of each signal, the latest one first.
        double input1 = 0, input2 = 0, shelf1 = 0, shelf2 = 0, output1 = 0, output2 = 0;
        for (int i = 0; i < input.Length; i++)
        {
            double shelfOutput = (b0 * input[i] + b1 * input1 + b2 * input2 - a1 * shelf1 - a2 * shelf2) / a0;
            input2 = input1;
            input1 = input[i];
            double highPassOutput = shelfOutput - 2 * shelf1 + shelf2 - c1 * output1 - c2 * output2;
            shelf2 = shelf1;
            shelf1 = shelfOutput;
            output2 = output1;
            output1 = highPassOutput;
            output[i] = (float)highPassOutput;
        }
        return output;
    }

    /// <summary>Returns the power of each block of the given length. Each block begins a quarter of that after the previous one.</summary>
    static double[] MeasureBlocks(Stereo sound, int channels, double seconds)
    {
        int blockLength = (int)(seconds * Dsp.SampleRate), step = blockLength / 4;
        var left = ApplyWeighting(sound.Left);
        var right = channels == 2 ? ApplyWeighting(sound.Right) : null;
        var powers = new List<double>();
        for (int start = 0; start == 0 || start + blockLength <= sound.Length; start += step)
        {
            double sum = 0;
            for (int i = start; i < Math.Min(start + blockLength, sound.Length); i++)
                sum += left[i] * left[i] + (right == null ? 0 : right[i] * right[i]);
            powers.Add(sum / blockLength);
        }
        return [.. powers];
    }

    // The constant is part of the standard.
    static double ToLufs(double power) => -.691 + 10 * Math.Log10(Math.Max(power, 1e-12));

    /// <summary>Returns the loudness of a whole piece without its quiet passages, in LUFS.</summary>
    public static double GetIntegratedLoudness(Stereo sound)
    {
        // The standard leaves out silence, and everything that is more than 10 dB quieter than the rest.
        const double Silence = -70;
        var audibleBlocks = MeasureBlocks(sound, channels: 2, seconds: .4).Where(power => ToLufs(power) > Silence).ToArray();
        if (audibleBlocks.Length == 0) return Silence;
        double quietest = ToLufs(audibleBlocks.Average()) - 10;
        return ToLufs(audibleBlocks.Where(power => ToLufs(power) > quietest).Average());
    }

    /// <summary>
    /// Returns the loudness of the loudest fifth of a second, in LUFS, by which short effects are measured. Effects are mono: both channels are the same,
    /// and only the left one is measured.
    /// </summary>
    public static double GetMomentaryLoudness(Stereo sound) => ToLufs(MeasureBlocks(sound, channels: 1, seconds: .2).Max());

    /// <summary>Applies a look-ahead limiter, which keeps the sound below the ceiling without clicks.</summary>
    /// <param name="releaseSeconds">How fast the gain rises again after a peak.</param>
    public static void Limit(Stereo sound, double ceilingDecibels, double releaseSeconds = .12)
    {
        float ceiling = Dsp.Gain(ceilingDecibels);
        int lookAhead = Dsp.SampleRate / 350; // about 3 ms
        var neededGains = new float[sound.Length + lookAhead];
        for (int i = 0; i < neededGains.Length; i++)
        {
            float peak = i < sound.Length ? Math.Max(Math.Abs(sound.Left[i]), Math.Abs(sound.Right[i])) : 0;
            neededGains[i] = peak > ceiling ? ceiling / peak : 1;
        }
        // Finds the lowest gain within the look-ahead window. The next loop smooths it by a moving average of the same length.
        var lowestGains = new float[sound.Length];
        // The positions whose gains can still become the lowest of a window. Their gains rise, so that the first one is the lowest.
        var candidates = new LinkedList<int>();
        for (int i = 0; i < neededGains.Length; i++)
        {
            while (candidates.Count > 0 && neededGains[candidates.Last!.Value] >= neededGains[i]) candidates.RemoveLast();
            candidates.AddLast(i);
            if (candidates.First!.Value < i - lookAhead) candidates.RemoveFirst();
            if (i - lookAhead >= 0 && i - lookAhead < lowestGains.Length) lowestGains[i - lookAhead] = neededGains[candidates.First.Value];
        }
        float release = 1 - MathF.Exp(-1f / (float)(releaseSeconds * Dsp.SampleRate)), heldGain = 1;
        var latestGains = new float[lookAhead];
        Array.Fill(latestGains, 1f);
        double sum = lookAhead;
        for (int i = 0; i < sound.Length; i++)
        {
            heldGain = lowestGains[i] < heldGain ? lowestGains[i] : heldGain + release * (lowestGains[i] - heldGain);
            sum += heldGain - latestGains[i % lookAhead];
            latestGains[i % lookAhead] = heldGain;
            float gain = (float)(sum / lookAhead);
            sound.Left[i] = Math.Clamp(sound.Left[i] * gain, -ceiling, ceiling);
            sound.Right[i] = Math.Clamp(sound.Right[i] * gain, -ceiling, ceiling);
        }
    }
}
