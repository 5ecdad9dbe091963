namespace Vell.Arena;

/// <summary>The ground of the bowl around the origin: level in the middle, then rising to the lip.</summary>
public sealed class StadiumFloor
{
    /// <summary>Distances of the wall, the end of the level middle and the lip from the centre, and the height of the lip.</summary>
    public const float Radius = 35, LevelRadius = .4f * Radius, LipRadius = .92f * Radius, LipHeight = 4.6f;

    /// <summary>The ground may be this far above a point and still lift the point onto it.</summary>
    const float Reach = 20;

    /// <summary>Returns null outside of the bowl.</summary>
    public static float? HeightAt(Vector3 point)
    {
        float radius = RadiusOf(point);
        return radius > Radius ? null : LipHeight * Rise(radius);
    }

    /// <summary>
    /// Lifts a point from below the ground onto it, and turns it upright. Returns false and changes nothing if it is in the air or outside of the bowl.
    /// </summary>
    public bool TryAlignToSurface(Vector3 position, Quaternion rotation, out Vector3 alignedPosition, out Quaternion alignedRotation)
    {
        (alignedPosition, alignedRotation) = (position, rotation);
        if (HeightAt(position) is not { } height || height < position.Y || height > position.Y + Reach) return false;
        alignedPosition.Y = height;
        alignedRotation = Angles.FromTo(Vector3.Transform(Vector3.UnitY, rotation), NormalAt(position)) * rotation;
        return true;
    }

    /// <summary>Returns the same position if it is in the air.</summary>
    public Vector3 TryAlignToSurface(Vector3 position)
    {
        TryAlignToSurface(position, Quaternion.Identity, out var aligned, out _);
        return aligned;
    }

    static Vector3 NormalAt(Vector3 point)
    {
        const float Step = .1f;
        float radius = RadiusOf(point);
        float slope = LipHeight * (Rise(radius + Step) - Rise(radius)) / Step;
        if (slope == 0) return Vector3.UnitY;
        return Vector3.Normalize(new(-slope * point.X / radius, 1, -slope * point.Z / radius));
    }

    /// <summary>Returns the height of the ground at this distance from the centre, as a fraction of the height of the lip.</summary>
    static float Rise(float radius) => MathF.Pow(Math.Clamp((radius - LevelRadius) / (LipRadius - LevelRadius), 0, 1), 1.5f);

    static float RadiusOf(Vector3 point) => MathF.Sqrt(point.X * point.X + point.Z * point.Z);
}
