using Kestra.Vantrel.CameraTools;

namespace Kestra.Vantrel.Util;

/// <summary>A requested speed of game time, and how it is reached: with the same settings as a camera's movements.</summary>
/// <param name="SmoothTime">In seconds of real time. If 0 or less, the change isn't smoothed: only <paramref name="MaxVelocity"/> limits it.</param>
/// <param name="MaxVelocity">The maximum change per second of real time. Unlimited if 0 or less.</param>
/// <param name="TimeScale">1 is normal speed, 0 stops time.</param>
/// <param name="Priority">The request with the highest priority wins.</param>
public record struct TimeDilationConfig(float SmoothTime, float MaxVelocity, float TimeScale, float Priority) : ICameraConfigDimension
{
    public static TimeDilationConfig Default => new(SmoothTime: 0, MaxVelocity: float.MaxValue, TimeScale: 1, Priority: 0);
}
