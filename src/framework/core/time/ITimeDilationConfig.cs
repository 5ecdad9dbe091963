namespace Kestra.Vantrel.Util;

/// <summary>Configures the time steps of the game.</summary>
public interface ITimeDilationConfig
{
    /// <summary>The number of fixed steps per second of real time, regardless of the speed of game time.</summary>
    int TargetFrameRate { get; }

    /// <summary>The most by which game time advances in one frame, in fixed steps.</summary>
    float MaxDeltaTimeMultiplier { get; }
}
