namespace Kestra.Vantrel.CameraTools;

/// <summary>A fixed <see cref="ICameraConfigDimension"/>.</summary>
public sealed record CameraConfigDimension(float SmoothTime, float MaxVelocity) : ICameraConfigDimension
{
    /// <summary>Reaches the target at once.</summary>
    public static readonly CameraConfigDimension Zero = new(0, 0);
}
