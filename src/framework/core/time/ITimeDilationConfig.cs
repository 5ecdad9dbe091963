namespace Kestra.Vantrel.Util;

/// <summary>How fine game time runs.</summary>
public interface ITimeDilationConfig
{
    /// <summary>Fixed steps in a second of real time, however fast the game runs.</summary>
    int TargetFrameRate { get; }

    /// <summary>The longest frame that is accepted, in fixed steps.</summary>
    float MaxDeltaTimeMultiplier { get; }
}
