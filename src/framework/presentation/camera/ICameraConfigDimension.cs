namespace Kestra.Vantrel.CameraTools;

/// <summary>How one damped quantity approaches its target.</summary>
public interface ICameraConfigDimension
{
    /// <summary>Seconds; 0 or less: at once.</summary>
    float SmoothTime { get; }

    /// <summary>Largest change in a second; 0 or less: unlimited.</summary>
    float MaxVelocity { get; }
}
