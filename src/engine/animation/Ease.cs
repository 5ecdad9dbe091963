namespace Vell.Engine;

/// <summary>Easing functions: how a movement speeds up and slows down.</summary>
public enum Ease
{
    Linear, In, Out, InOut,

    /// <summary>Overshoots the end by a tenth of the movement and settles.</summary>
    Back,

    /// <summary>Holds the old value until the very end.</summary>
    Step,
}

public static class EaseExtensions
{
    /// <summary>
    /// Converts a fraction of the time into the fraction of the movement that is done by then. Both are between 0 and 1, but
    /// <see cref="Ease.Back"/> goes beyond 1 for a while.
    /// </summary>
    public static float Apply(this Ease ease, float time)
    {
        float t = Math.Clamp(time, 0, 1), remaining = 1 - t;
        return ease switch
        {
            Ease.In => t * t * t,
            Ease.Out => 1 - remaining * remaining * remaining,
            Ease.InOut => t < .5f ? 4 * t * t * t : 1 - 4 * remaining * remaining * remaining,
            // The usual cubic function for an overshoot of 10 %.
            Ease.Back => 1 + 2.70158f * -remaining * remaining * remaining + 1.70158f * remaining * remaining,
            Ease.Step => t < 1 ? 0 : 1,
            _ => t,
        };
    }
}
