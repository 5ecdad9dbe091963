namespace Vell.Engine;

/// <summary>How things give way that are pulled beyond their end, and how they come back.</summary>
public static class Elastic
{
    const float Stretch = .55f;

    /// <summary>How far something gives way that is pulled <paramref name="beyond"/> its end: less and less, and never as much as its room.</summary>
    public static float RubberBand(float beyond, float room) =>
        beyond == 0 ? 0 : MathF.Sign(beyond) * room * (1 - 1 / (MathF.Abs(beyond) * Stretch / room + 1));

    /// <summary>Critically damped: what comes in fast swings out once, and returns without swinging over.</summary>
    /// <param name="place">Moves towards the target, and is it in the end.</param>
    /// <param name="velocity">In a second; 0 once it has arrived.</param>
    /// <param name="target">Where it comes to rest.</param>
    /// <param name="seconds">Since the last step.</param>
    /// <param name="springSeconds">Three fifths of the way back are done after it.</param>
    /// <param name="closeEnough">The distance that nobody sees.</param>
    public static void Spring(ref float place, ref float velocity, float target, float seconds, float springSeconds, float closeEnough)
    {
        float rate = 2 / springSeconds, decay = MathF.Exp(-rate * seconds);
        float distance = place - target, push = velocity + rate * distance;
        place = target + (distance + push * seconds) * decay;
        velocity = (velocity - rate * push * seconds) * decay;
        if (MathF.Abs(place - target) < closeEnough && MathF.Abs(velocity) < closeEnough * rate) (place, velocity) = (target, 0);
    }
}
