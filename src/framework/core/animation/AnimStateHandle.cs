namespace Kestra.Vantrel.Util.AnimParameters;

/// <summary>An animator state that is selected in authored content, to read or set its time.</summary>
public class AnimStateHandle
{
    /// <summary>The animator that has the state.</summary>
    public Animator? Parent;
    public int Layer;
    public string StateName = "";

    /// <summary>The normalised time from which on the state counts as reached.</summary>
    public float MinTimeInState;

    public bool CanSetTimeInState => Parent.IsAlive() && Layer < Parent.LayerCount;

    public bool IsInSelectedState =>
        CanSetTimeInState && Parent!.IsInState(StateName, Layer) && Parent.NormalizedTime(Layer) >= MinTimeInState;

    /// <summary>NaN while the state is not reached.</summary>
    public float NormalizedTimeInState => IsInSelectedState ? Parent!.NormalizedTime(Layer) : float.NaN;

    /// <summary>Enters the state at once, without a transition, at the given normalised time.</summary>
    public void SetTimeInState(float time)
    {
        if (!CanSetTimeInState) return;
        if (Parent!.IsInState(StateName, Layer) && IsAlmostEqual(Parent.NormalizedTime(Layer), time)) return;
        Parent.Play(StateName, Layer, time);
    }

    static bool IsAlmostEqual(float a, float b) => MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 1e-6f);
}
