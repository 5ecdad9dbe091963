namespace Kestra.Vantrel.CameraTools;

/// <summary>How one damped quantity approaches its target.</summary>
public interface ICameraConfigDimension
{
    /// <summary>In seconds. The target is reached at once if this is 0 or less.</summary>
    float SmoothTime { get; }

    /// <summary>The largest change per second. Unlimited if this is 0 or less.</summary>
    float MaxVelocity { get; }
}
