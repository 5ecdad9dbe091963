namespace Vell.Arena;

/// <summary>How the aliens stand on the battle line during a clip.</summary>
public sealed record BattleLinePositionBehaviour
{
    /// <summary>1 is the alien's own place, 0 that of the other alien.</summary>
    public float LeftDistance { get; init; } = 1;
    public float RightDistance { get; init; } = 1;

    /// <summary>In degrees about the x and the z axis.</summary>
    public Vector2 LeftRotationXZ { get; init; }
    public Vector2 RightRotationXZ { get; init; }

    /// <summary>Above 0, moves the alien outwards.</summary>
    public float LeftDistanceOffset { get; init; }
    public float RightDistanceOffset { get; init; }

    /// <summary>Multiplies the liveliness of the model.</summary>
    public float LeftRotationRateMultiplier { get; init; } = 1;
    public float RightRotationRateMultiplier { get; init; } = 1;

    /// <summary>Changes the path on which the alien goes round the middle of the ring.</summary>
    public TorkEllipticalPath LeftPathAdjustments { get; init; } = TorkEllipticalPath.Default;
    public TorkEllipticalPath RightPathAdjustments { get; init; } = TorkEllipticalPath.Default;
}
