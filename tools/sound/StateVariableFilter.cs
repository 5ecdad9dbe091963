namespace Vell.SoundRenderer;

/// <summary>A state-variable filter with low-pass, band-pass and high-pass outputs.</summary>
public struct StateVariableFilter
{
    float z1, z2, g, k, a1, a2, a3;
    public float Low, Band, High;
    public void Set(double cutoff, double q)
    {
        g = (float)Math.Tan(Math.PI * Math.Clamp(cutoff, 15, 19500) / Dsp.Rate);
        k = (float)(1 / q);
        a1 = 1 / (1 + g * (g + k));
        a2 = g * a1;
        a3 = g * a2;
    }

    public void Run(float x)
    {
        float v3 = x - z2, v1 = a1 * z1 + a2 * v3, v2 = z2 + a2 * z1 + a3 * v3;
        z1 = 2 * v1 - z1;
        z2 = 2 * v2 - z2;
        Low = v2;
        Band = k * v1;
        High = x - k * v1 - v2;
    }
}
