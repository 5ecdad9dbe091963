namespace Kestra.Vantrel;

/// <summary>Tells work that is spread over several frames when to pause until the next one.</summary>
public class FrameTimeSlicer : Component
{
    /// <summary>Whether this frame's time is used up. Called after each piece of work. Always true while the target frame rate is -1, which leaves it to the screen.</summary>
    public bool CheckShouldEndFrame() => World.Time.SinceFrameStart >= 1.0 / World.Time.TargetFrameRate;
}
