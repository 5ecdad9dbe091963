using Kestra.Vantrel.CameraTools;

namespace Vell.Framework.Presentation;

/// <summary>An <see cref="ICameraConfigDimension"/> with authored values.</summary>
public sealed class CameraConfigDimension(float smoothTime, float velocity) : ICameraConfigDimension
{
    public CameraConfigDimension() : this(smoothTime: 0, velocity: 0) { }

    /// <summary>Returns a new instance each time, because instances are mutable.</summary>
    public static CameraConfigDimension Zero => new();

    /// <summary>In seconds. The target is reached at once if this is 0 or less.</summary>
    [Authored] public float SmoothTime { get; set; } = smoothTime;

    /// <summary>The largest change per second. Unlimited if this is 0 or less.</summary>
    [Authored] public float Velocity { get; set; } = velocity;

    float ICameraConfigDimension.MaxVelocity => Velocity;
}
