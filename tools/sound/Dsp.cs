namespace Vell.SoundRenderer;

public static class Dsp
{
    public const int Rate = 44100;
    const int TableSize = 4096;
    static readonly float[] SineTable = [.. Enumerable.Range(0, TableSize + 1).Select(i => MathF.Sin(2 * MathF.PI * i / TableSize))];

    /// <summary>Sine of a phase counted in turns; any value is allowed.</summary>
    public static float Sin(double turns)
    {
        double x = (turns - Math.Floor(turns)) * TableSize;
        int i = (int)x;
        if (i >= TableSize) i = TableSize - 1;
        float f = (float)(x - i);
        return SineTable[i] + f * (SineTable[i + 1] - SineTable[i]);
    }

    public static float Gain(double decibels) => (float)Math.Pow(10, decibels / 20);
    public static double Decibels(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-9));
    public static double Frequency(double midi) => 440 * Math.Pow(2, (midi - 69) / 12);

    /// <summary>Soft clipping: straight up to about half scale, rounded above.</summary>
    public static float Saturate(float x) => MathF.Tanh(x);
}
