namespace Kestra.Vantrel;

/// <summary>Fades a canvas group with everything below it.</summary>
public class TweenableCanvasGroupAlpha(CanvasGroup cg, float startValue, float endValue) : TweenableActionValue<float>(
    startValue, endValue, (t, from, to) => cg.Alpha = float.Lerp(from, to, Math.Clamp(t, 0, 1)))
{
    /// <summary>Fades in from alpha 0 to 1.</summary>
    public TweenableCanvasGroupAlpha(CanvasGroup cg) : this(cg, startValue: 0, endValue: 1) { }

    /// <summary>Fades from the current alpha.</summary>
    public TweenableCanvasGroupAlpha(CanvasGroup cg, float endValue) : this(cg, cg.Alpha, endValue) { }
}
