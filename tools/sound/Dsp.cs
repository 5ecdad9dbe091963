namespace Vell.SoundRenderer;

/// <summary>Basic functions of digital signal processing.</summary>
public static class Dsp
{
    /// <summary>Samples per second.</summary>
    public const int SampleRate = 44100;
    const int TableSize = 4096;
    static readonly float[] SineTable = [.. Enumerable.Range(0, TableSize + 1).Select(i => MathF.Sin(2 * MathF.PI * i / TableSize))];

    /// <summary>Returns the sine of a phase in turns. Any value is allowed.</summary>
    public static float Sin(double turns)
    {
        double position = (turns - Math.Floor(turns)) * TableSize;
        int index = (int)position;
        if (index >= TableSize) index = TableSize - 1;
        float fraction = (float)(position - index);
        return SineTable[index] + fraction * (SineTable[index + 1] - SineTable[index]);
    }

    /// <summary>Converts decibels to a factor.</summary>
    public static float Gain(double decibels) => (float)Math.Pow(10, decibels / 20);
    public static double Decibels(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-9));

    /// <summary>Converts a MIDI note number to its frequency in Hz. Number 69 is the A with 440 Hz.</summary>
    public static double Frequency(double midi) => 440 * Math.Pow(2, (midi - 69) / 12);

    /// <summary>Applies soft clipping, which is linear up to about half scale.</summary>
    public static float Saturate(float sample) => MathF.Tanh(sample);
}
