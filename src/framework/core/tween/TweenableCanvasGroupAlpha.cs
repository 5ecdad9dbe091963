namespace Kestra.Vantrel;

/// <summary>Fades a group and all below it.</summary>
public class TweenableCanvasGroupAlpha(CanvasGroup cg, float startValue, float endValue) : TweenableActionValue<float>(
    startValue, endValue, (t, from, to) => cg.Alpha = float.Lerp(from, to, Math.Clamp(t, 0, 1)))
{
    /// <summary>Fades in from nothing.</summary>
    public TweenableCanvasGroupAlpha(CanvasGroup cg) : this(cg, 0, 1) { }

    /// <summary>Fades from the present alpha.</summary>
    public TweenableCanvasGroupAlpha(CanvasGroup cg, float endValue) : this(cg, cg.Alpha, endValue) { }
}
