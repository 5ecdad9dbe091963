namespace Vell.Engine;

/// <summary>How a movement spends its time.</summary>
public enum Ease
{
    Linear, In, Out, InOut,

    /// <summary>Overshoots the end a little and settles.</summary>
    Back,

    /// <summary>Holds the old value until the very end.</summary>
    Step,
}

public static class EaseExtensions
{
    /// <summary>The part of the way that is done after a part of the time; both from 0 to 1.</summary>
    public static float Apply(this Ease ease, float time)
    {
        float t = Math.Clamp(time, 0, 1), left = 1 - t;
        return ease switch
        {
            Ease.In => t * t * t,
            Ease.Out => 1 - left * left * left,
            Ease.InOut => t < .5f ? 4 * t * t * t : 1 - 4 * left * left * left,
            Ease.Back => 1 + 2.70158f * -left * left * left + 1.70158f * left * left,
            Ease.Step => t < 1 ? 0 : 1,
            _ => t,
        };
    }
}
