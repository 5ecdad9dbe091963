namespace Vell.Engine;

/// <summary>Elastic scrolling: how content gives way when it is dragged beyond its end, and how it springs back.</summary>
public static class Elastic
{
    /// <summary>The part of a small drag that the content follows. Of a longer one it is less.</summary>
    const float Stretch = .55f;

    /// <summary>
    /// Returns how far content moves when it is dragged <paramref name="beyond"/> its end: less and less, and never as much as
    /// <paramref name="room"/>, which is usually the size of the viewport.
    /// </summary>
    public static float RubberBand(float beyond, float room) =>
        beyond == 0 ? 0 : MathF.Sign(beyond) * room * (1 - 1 / (MathF.Abs(beyond) * Stretch / room + 1));

    /// <summary>
    /// Moves a value like a critically damped spring: after a fast start it overshoots at most once, and it returns without oscillating.
    /// </summary>
    /// <param name="position">The current position. It ends exactly at the target.</param>
    /// <param name="velocity">In units per second; 0 once the target is reached.</param>
    /// <param name="target">The position of rest.</param>
    /// <param name="seconds">The time since the last step.</param>
    /// <param name="springSeconds">The time after which about three fifths of the way back are done.</param>
    /// <param name="closeEnough">The distance from the target that is too small to be seen. The spring stops there.</param>
    public static void Spring(ref float position, ref float velocity, float target, float seconds, float springSeconds, float closeEnough)
    {
        float rate = 2 / springSeconds, decay = MathF.Exp(-rate * seconds);
        float distance = position - target, push = velocity + rate * distance;
        position = target + (distance + push * seconds) * decay;
        velocity = (velocity - rate * push * seconds) * decay;
        if (MathF.Abs(position - target) < closeEnough && MathF.Abs(velocity) < closeEnough * rate) (position, velocity) = (target, 0);
    }
}
