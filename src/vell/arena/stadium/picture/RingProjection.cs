using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>
/// Converts places in the ring to places in its picture. The rules work in three dimensions, but the picture is flat:
/// it looks down into the bowl from one side, or from the other if a shot is shown from there.
/// </summary>
static class RingProjection
{
    /// <summary>In units of the art kit. The middle is measured from the upper left corner of the drawing.</summary>
    const float PixelsPerUnit = 17, MiddleX = 700, MiddleY = 802;

    /// <summary>The factor by which depth is shortened, as the picture looks down at an angle.</summary>
    public const float Squash = .38f;

    /// <summary>The scale of the farthest and of the nearest objects, and how far from the middle these are.</summary>
    const float SmallestScale = .63f, LargestScale = .85f, FarthestDepth = 28;

    public static readonly float HalfWidth = BattleLine.FromPixels(MiddleX);

    /// <summary>Converts a length on the ground, from left to right.</summary>
    public static float Width(float length) => BattleLine.FromPixels(length * PixelsPerUnit);

    /// <summary>Returns a position in the plane of the picture.</summary>
    public static Vector3 Project(Vector3 point, bool fromOtherSide)
    {
        if (fromOtherSide) (point.X, point.Z) = (-point.X, -point.Z);
        return new(Width(point.X), BattleLine.FromPixels(EnvironmentTemplates.GroundLevel - MiddleY) + Width(point.Y + point.Z * Squash), 0);
    }

    public static float ScaleAt(float depth) =>
        float.Lerp(LargestScale, SmallestScale, Math.Clamp((depth / FarthestDepth + 1) / 2, 0, 1));
}
