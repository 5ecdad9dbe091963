namespace Vell.Engine;

/// <summary>Rotations as Euler degrees that turn about z, then x, then y.</summary>
public static class Angles
{
    const float ToRadians = MathF.PI / 180;

    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    /// <summary>Degrees from 0 up to 360; straight up or down the turn about z is 0.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        float sinX = 2 * (q.W * q.X - q.Y * q.Z);
        if (MathF.Abs(sinX) > .99999f)
            return Positive(MathF.CopySign(90, sinX), 2 * MathF.Atan2(q.Y, q.W) / ToRadians, 0);
        return Positive(MathF.Asin(sinX) / ToRadians,
            MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)) / ToRadians,
            MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z)) / ToRadians);
    }

    /// <summary>Turns +z into a direction, upright.</summary>
    public static Quaternion LookAlong(Vector3 direction)
    {
        float level = MathF.Sqrt(direction.X * direction.X + direction.Z * direction.Z);
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), -MathF.Atan2(direction.Y, level), 0);
    }

    /// <summary>
    /// Turns one direction into another, both of length 1, by the shortest way. Only what lies across x can be turned into its opposite.
    /// </summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        float along = Vector3.Dot(from, to);
        if (along < -.99999f) return FromEuler(new(180, 0, 0));
        return Quaternion.Normalize(new(Vector3.Cross(from, to), 1 + along));
    }

    /// <summary>The way from one angle to another, from -180 to 180.</summary>
    public static float Delta(float from, float to)
    {
        float delta = (to - from) % 360;
        return delta > 180 ? delta - 360 : delta < -180 ? delta + 360 : delta;
    }

    /// <summary>The degrees by which one rotation has to turn to become the other, from 0 to 180.</summary>
    public static float Between(Quaternion a, Quaternion b)
    {
        var turn = Quaternion.Conjugate(a) * b;
        return 2 * MathF.Atan2(new Vector3(turn.X, turn.Y, turn.Z).Length(), MathF.Abs(turn.W)) / ToRadians;
    }

    static Vector3 Positive(float x, float y, float z) => new(Positive(x), Positive(y), Positive(z));
    static float Positive(float degrees) => (degrees % 360 + 360) % 360;
}
