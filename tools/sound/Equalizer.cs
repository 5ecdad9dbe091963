namespace Vell.SoundRenderer;

/// <summary>
/// Equalises the spectrum of a piece. Most music loses 4.5 dB per octave. How much each octave of the piece deviates from that is halved,
/// so that no piece sounds boomy or shrill, but each keeps its own colour.
/// </summary>
public static class Equalizer
{
    const double Lowest = 80, Slope = -4.5, OctaveWider = 3.01, MostAdded = 2, MostTaken = 3.5;
    const int Octaves = 8;

    /// <param name="judgedFrom">The first sample that is measured. All samples are changed.</param>
    public static void Correct(Stereo sound, int judgedFrom)
    {
        var loudness = new double[Octaves];
        var gains = new float[Octaves];
        for (int octave = 0; octave < Octaves; octave++) loudness[octave] = Loudness(sound, judgedFrom, octave) - (Slope + OctaveWider) * octave;
        double average = loudness.Average();
        for (int octave = 0; octave < Octaves; octave++) gains[octave] = Dsp.Gain(Math.Clamp((average - loudness[octave]) / 2, -MostTaken, MostAdded)) - 1;
        foreach (float[] side in (float[][])[sound.L, sound.R])
        {
            var bands = Enumerable.Range(0, Octaves).Select(Band).ToArray();
            for (int i = 0; i < side.Length; i++)
            {
                float input = side[i], sum = input;
                for (int octave = 0; octave < Octaves; octave++)
                {
                    bands[octave].Run(input);
                    sum += gains[octave] * bands[octave].Band;
                }
                side[i] = sum;
            }
        }
    }

    static double Loudness(Stereo sound, int from, int octave)
    {
        StateVariableFilter left = Band(octave), right = left;
        double power = 0;
        for (int i = from; i < sound.Length; i++)
        {
            left.Run(sound.L[i]);
            right.Run(sound.R[i]);
            power += left.Band * left.Band + right.Band * right.Band;
        }
        return 10 * Math.Log10(Math.Max(power / (sound.Length - from), 1e-9));
    }

    static StateVariableFilter Band(int octave)
    {
        StateVariableFilter band = default;
        band.Set(Lowest * Math.Pow(2, octave), 1.4);
        return band;
    }
}
