namespace Vell.Arena;

/// <summary>How a clip wants the aliens to stand on the battle line.</summary>
public sealed record BattleLinePositionBehaviour
{
    /// <summary>1 is an alien's own place, 0 the other one's.</summary>
    public float LeftDistance { get; init; } = 1;
    public float RightDistance { get; init; } = 1;

    /// <summary>Degrees about the x and the z axis.</summary>
    public Vector2 LeftRotationXZ { get; init; }
    public Vector2 RightRotationXZ { get; init; }

    /// <summary>Outwards.</summary>
    public float LeftDistanceOffset { get; init; }
    public float RightDistanceOffset { get; init; }

    /// <summary>Of how lively the models are.</summary>
    public float LeftRotationRateMultiplier { get; init; } = 1;
    public float RightRotationRateMultiplier { get; init; } = 1;
    public TorkEllipticalPath LeftPathAdjustments { get; init; } = TorkEllipticalPath.Default;
    public TorkEllipticalPath RightPathAdjustments { get; init; } = TorkEllipticalPath.Default;
}
