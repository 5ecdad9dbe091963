namespace Vell.Engine;

/// <summary>
/// Smooths a value that changes only in fixed steps, such as the position of a fighter. On a monitor that shows more frames than there are steps,
/// the fighter would otherwise stand still in some frames.
/// </summary>
public struct StepSmoother
{
    float previous, current;
    int step;

    /// <summary>Returns what to draw in this frame: a value between those of the last two steps.</summary>
    public float Smooth(float value, WorldTime time)
    {
        // Spreads the change over all steps since the last call, so that an object that was hidden meanwhile doesn't come from its old position.
        if (time.StepCount > step) previous = value - (value - current) / (time.StepCount - step);
        (current, step) = (value, time.StepCount);
        return float.Lerp(previous, value, time.StepProgress);
    }
}
