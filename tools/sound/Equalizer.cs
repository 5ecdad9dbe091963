namespace Vell.SoundRenderer;

/// <summary>
/// Most music loses 4.5 dB with every octave. What a piece has more or less of than that is halved, an octave at a time: no tune booms or
/// whistles out of the mix, and every piece keeps a colour of its own.
/// </summary>
public static class Equalizer
{
    const double Lowest = 80, Slope = -4.5, OctaveWider = 3.01, MostAdded = 2, MostTaken = 3.5;
    const int Octaves = 8;

    /// <param name="judgedFrom">The first sample that counts; all are changed.</param>
    public static void Correct(Stereo s, int judgedFrom)
    {
        var loudness = new double[Octaves];
        var gains = new float[Octaves];
        for (int k = 0; k < Octaves; k++) loudness[k] = Loudness(s, judgedFrom, k) - (Slope + OctaveWider) * k;
        double usual = loudness.Average();
        for (int k = 0; k < Octaves; k++) gains[k] = Dsp.Gain(Math.Clamp((usual - loudness[k]) / 2, -MostTaken, MostAdded)) - 1;
        foreach (float[] side in (float[][])[s.L, s.R])
        {
            var bands = Enumerable.Range(0, Octaves).Select(Band).ToArray();
            for (int i = 0; i < side.Length; i++)
            {
                float x = side[i], sum = x;
                for (int k = 0; k < Octaves; k++)
                {
                    bands[k].Run(x);
                    sum += gains[k] * bands[k].Band;
                }
                side[i] = sum;
            }
        }
    }

    static double Loudness(Stereo s, int from, int octave)
    {
        Svf left = Band(octave), right = left;
        double power = 0;
        for (int i = from; i < s.Length; i++)
        {
            left.Run(s.L[i]);
            right.Run(s.R[i]);
            power += left.Band * left.Band + right.Band * right.Band;
        }
        return 10 * Math.Log10(Math.Max(power / (s.Length - from), 1e-9));
    }

    static Svf Band(int octave)
    {
        Svf band = default;
        band.Set(Lowest * Math.Pow(2, octave), 1.4);
        return band;
    }
}
