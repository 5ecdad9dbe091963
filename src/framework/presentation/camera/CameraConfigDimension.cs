namespace Kestra.Vantrel.CameraTools;

/// <summary>A fixed <see cref="ICameraConfigDimension"/>.</summary>
public sealed record CameraConfigDimension(float SmoothTime, float MaxVelocity) : ICameraConfigDimension
{
    /// <summary>Reaches the target at once: a velocity of 0 means that there is no limit.</summary>
    public static readonly CameraConfigDimension Zero = new(SmoothTime: 0, MaxVelocity: 0);
}
