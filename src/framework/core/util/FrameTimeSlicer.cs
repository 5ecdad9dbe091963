namespace Kestra.Vantrel;

/// <summary>Tells work that is spread over frames when this one is used up.</summary>
public class FrameTimeSlicer : Component
{
    /// <summary>Asked after each piece of work. Always true while the platform chooses the frame rate.</summary>
    public bool CheckShouldEndFrame() => World.Time.SinceFrameStart >= 1.0 / World.Time.TargetFrameRate;
}
