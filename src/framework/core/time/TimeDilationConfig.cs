using Kestra.Vantrel.CameraTools;

namespace Kestra.Vantrel.Util;

/// <summary>A wanted speed of game time and how it is approached.</summary>
/// <param name="SmoothTime">Seconds of real time; 0 or less: at once.</param>
/// <param name="MaxVelocity">Largest change in a real second; 0 or less: unlimited.</param>
/// <param name="TimeScale">1 is normal, 0 stands still.</param>
/// <param name="Priority">The highest wins.</param>
public record struct TimeDilationConfig(float SmoothTime, float MaxVelocity, float TimeScale, float Priority) : ICameraConfigDimension
{
    public static TimeDilationConfig Default => new(0, float.MaxValue, 1, 0);
}
