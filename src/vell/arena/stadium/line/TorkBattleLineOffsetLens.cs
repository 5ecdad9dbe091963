using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Moves an alien along the battle line, and tilts it.</summary>
public sealed class TorkBattleLineOffsetLens : Lens
{
    /// <summary>Above 0, moves the alien outwards.</summary>
    public float PositionOffset { get; set; }

    /// <summary>In degrees about the x and the z axis.</summary>
    public Vector2 AngleOffsetXZ { get; set; }
}
