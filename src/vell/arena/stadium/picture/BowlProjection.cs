using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>
/// How the ring is drawn. The rules know places in space, the picture is flat: one looks down into the bowl from one side, or from the
/// other when a shot is told from there.
/// </summary>
static class BowlProjection
{
    /// <summary>In units of the art kit. The middle is counted from the upper left corner of the drawing.</summary>
    const float PixelsPerUnit = 17, MiddleX = 700, LevelGround = 802;

    /// <summary>What is left of depth, seen from above and aside.</summary>
    public const float Squash = .38f;

    /// <summary>The size of what stands farthest and nearest.</summary>
    const float SmallestScale = .63f, LargestScale = .85f, FarthestDepth = 28;

    /// <summary>Where the drawings of battlefields have the fighters' feet.</summary>
    const float Feet = 890;

    public static readonly float HalfWidth = BattleLine.FromPixels(MiddleX);

    /// <summary>A length on the ground, from left to right.</summary>
    public static float Width(float length) => BattleLine.FromPixels(length * PixelsPerUnit);

    /// <summary>In the plane of the picture.</summary>
    public static Vector3 PlaceOf(Vector3 point, bool fromOtherSide)
    {
        if (fromOtherSide) (point.X, point.Z) = (-point.X, -point.Z);
        return new(Width(point.X), BattleLine.FromPixels(Feet - LevelGround) + Width(point.Y + point.Z * Squash), 0);
    }

    public static float ScaleAt(float depth) =>
        float.Lerp(LargestScale, SmallestScale, Math.Clamp((depth / FarthestDepth + 1) / 2, 0, 1));
}
