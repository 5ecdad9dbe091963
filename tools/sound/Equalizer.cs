namespace Vell.SoundRenderer;

/// <summary>
/// Equalises the spectrum of a piece. Most music loses 4.5 dB per octave. How much each octave of the piece deviates from that is halved,
/// so that no piece sounds boomy or shrill, but each keeps its own colour.
/// </summary>
public static class Equalizer
{
    /// <summary>The centre of the lowest band, in Hz. Each following band is an octave higher.</summary>
    const double LowestFrequency = 80;
    const int Octaves = 8;

    /// <summary>How the power per Hz changes from one octave to the next in most music, in decibels.</summary>
    const double UsualSlope = -4.5;

    /// <summary>How much more a band contains only because it is twice as wide as the one below it, in decibels.</summary>
    const double WiderBandGain = 3.01;

    /// <summary>The limits of the correction, in decibels.</summary>
    const double MaxBoost = 2, MaxCut = 3.5;

    /// <param name="measuredFrom">The first sample that is measured. All samples are changed.</param>
    public static void Correct(Stereo sound, int measuredFrom)
    {
        var loudness = new double[Octaves];
        var gains = new float[Octaves];
        for (int octave = 0; octave < Octaves; octave++) loudness[octave] = MeasureBand(sound, measuredFrom, octave) - (UsualSlope + WiderBandGain) * octave;
        double average = loudness.Average();
        for (int octave = 0; octave < Octaves; octave++) gains[octave] = Dsp.Gain(Math.Clamp((average - loudness[octave]) / 2, -MaxCut, MaxBoost)) - 1;
        foreach (float[] channel in (float[][])[sound.Left, sound.Right])
        {
            var bands = Enumerable.Range(0, Octaves).Select(CreateBandFilter).ToArray();
            for (int i = 0; i < channel.Length; i++)
            {
                float input = channel[i], output = input;
                for (int octave = 0; octave < Octaves; octave++)
                {
                    bands[octave].Run(input);
                    output += gains[octave] * bands[octave].Band;
                }
                channel[i] = output;
            }
        }
    }

    /// <summary>Returns the level of a band in decibels.</summary>
    static double MeasureBand(Stereo sound, int measuredFrom, int octave)
    {
        StateVariableFilter left = CreateBandFilter(octave), right = left;
        double power = 0;
        for (int i = measuredFrom; i < sound.Length; i++)
        {
            left.Run(sound.Left[i]);
            right.Run(sound.Right[i]);
            power += left.Band * left.Band + right.Band * right.Band;
        }
        return 10 * Math.Log10(Math.Max(power / (sound.Length - measuredFrom), 1e-9));
    }

    static StateVariableFilter CreateBandFilter(int octave)
    {
        StateVariableFilter band = default;
        band.Set(LowestFrequency * Math.Pow(2, octave), resonance: 1.4);
        return band;
    }
}
