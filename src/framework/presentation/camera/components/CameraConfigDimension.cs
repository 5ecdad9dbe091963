using Kestra.Vantrel.CameraTools;

namespace Vell.Framework.Presentation;

/// <summary>An <see cref="ICameraConfigDimension"/> that authors set.</summary>
public sealed class CameraConfigDimension(float smoothTime, float velocity) : ICameraConfigDimension
{
    public CameraConfigDimension() : this(0, 0) { }

    /// <summary>A new one each time, since it can be changed.</summary>
    public static CameraConfigDimension Zero => new();

    [Authored] public float SmoothTime { get; set; } = smoothTime;
    [Authored] public float Velocity { get; set; } = velocity;

    float ICameraConfigDimension.MaxVelocity => Velocity;
}
