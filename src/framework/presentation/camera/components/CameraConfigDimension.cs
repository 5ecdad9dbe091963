using Kestra.Vantrel.CameraTools;

namespace Vell.Framework.Presentation;

/// <summary>An <see cref="ICameraConfigDimension"/> with authored values.</summary>
public sealed class CameraConfigDimension(float smoothTime, float velocity) : ICameraConfigDimension
{
    public CameraConfigDimension() : this(0, 0) { }

    /// <summary>Returns a new instance each time, because instances are mutable.</summary>
    public static CameraConfigDimension Zero => new();

    [Authored] public float SmoothTime { get; set; } = smoothTime;
    [Authored] public float Velocity { get; set; } = velocity;

    float ICameraConfigDimension.MaxVelocity => Velocity;
}
