namespace Vell.Engine;

/// <summary>Helpers for rotations. Euler angles are in degrees and rotate about z, then x, then y.</summary>
public static class Angles
{
    const float ToRadians = MathF.PI / 180;

    /// <summary>A sine or cosine above this counts as 1, because the formulas for other angles become too inexact.</summary>
    const float AlmostOne = .99999f;

    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    /// <summary>Returns angles from 0 to below 360 degrees. If the rotation looks straight up or down, the angle about z is 0.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        float sinX = 2 * (q.W * q.X - q.Y * q.Z);
        if (MathF.Abs(sinX) > AlmostOne)
            return Positive(MathF.CopySign(90, sinX), 2 * MathF.Atan2(q.Y, q.W) / ToRadians, 0);
        return Positive(MathF.Asin(sinX) / ToRadians,
            MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)) / ToRadians,
            MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z)) / ToRadians);
    }

    /// <summary>Returns the rotation that turns +z into a direction and stays upright.</summary>
    public static Quaternion LookAlong(Vector3 direction)
    {
        float horizontalLength = MathF.Sqrt(direction.X * direction.X + direction.Z * direction.Z);
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), -MathF.Atan2(direction.Y, horizontalLength), 0);
    }

    /// <summary>
    /// Returns the shortest rotation from one direction to another, both of length 1. Opposite directions only work if they are
    /// perpendicular to x.
    /// </summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        float cosine = Vector3.Dot(from, to);
        if (cosine < -AlmostOne) return FromEuler(new(180, 0, 0));
        return Quaternion.Normalize(new(Vector3.Cross(from, to), 1 + cosine));
    }

    /// <summary>Returns the difference from one angle to another, from -180 to 180 degrees.</summary>
    public static float Delta(float from, float to)
    {
        float delta = (to - from) % 360;
        return delta > 180 ? delta - 360 : delta < -180 ? delta + 360 : delta;
    }

    /// <summary>Returns the angle between two rotations, from 0 to 180 degrees.</summary>
    public static float Between(Quaternion a, Quaternion b)
    {
        var difference = Quaternion.Conjugate(a) * b;
        return 2 * MathF.Atan2(new Vector3(difference.X, difference.Y, difference.Z).Length(), MathF.Abs(difference.W)) / ToRadians;
    }

    static Vector3 Positive(float x, float y, float z) => new(Positive(x), Positive(y), Positive(z));
    static float Positive(float degrees) => (degrees % 360 + 360) % 360;
}
