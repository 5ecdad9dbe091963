using Kestra.Vantrel.CameraTools;

namespace Kestra.Vantrel.Util;

/// <summary>A requested speed of game time, and how it is reached.</summary>
/// <param name="SmoothTime">In seconds of real time. The change is immediate if 0 or less.</param>
/// <param name="MaxVelocity">The maximum change per second of real time. Unlimited if 0 or less.</param>
/// <param name="TimeScale">1 is normal speed, 0 stops time.</param>
/// <param name="Priority">The request with the highest priority wins.</param>
public record struct TimeDilationConfig(float SmoothTime, float MaxVelocity, float TimeScale, float Priority) : ICameraConfigDimension
{
    public static TimeDilationConfig Default => new(0, float.MaxValue, 1, 0);
}
