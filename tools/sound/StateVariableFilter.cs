namespace Vell.SoundRenderer;

/// <summary>A state-variable filter with low-pass, band-pass and high-pass outputs.</summary>
public struct StateVariableFilter
{
    /// <summary>The resonance of a filter that doesn't emphasise the cutoff frequency.</summary>
    public const double NoResonance = .7;

    float bandState, lowState, damping, a1, a2, a3;

    /// <summary>The outputs for the last sample.</summary>
    public float Low, Band, High;

    /// <param name="cutoff">In Hz. The centre frequency of the band-pass output.</param>
    /// <param name="resonance">How much the cutoff frequency is emphasised, and how narrow the band is.</param>
    public void Set(double cutoff, double resonance)
    {
        // The usual coefficients of a state-variable filter with trapezoidal integration.
        float tangent = (float)Math.Tan(Math.PI * Math.Clamp(cutoff, 15, 19500) / Dsp.SampleRate);
        damping = (float)(1 / resonance);
        a1 = 1 / (1 + tangent * (tangent + damping));
        a2 = tangent * a1;
        a3 = tangent * a2;
    }

    /// <summary>Filters the next sample.</summary>
    public void Run(float input)
    {
        float difference = input - lowState, band = a1 * bandState + a2 * difference, low = lowState + a2 * bandState + a3 * difference;
        bandState = 2 * band - bandState;
        lowState = 2 * low - lowState;
        Low = low;
        Band = damping * band;
        High = input - damping * band - low;
    }
}
