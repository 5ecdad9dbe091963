namespace Kestra.Vantrel.Util;

/// <summary>Treats points as equal if they are less than 0.00001 apart. Unsuitable for hash tables: their hash codes may differ.</summary>
public class Vector3Comparer : IEqualityComparer<Vector3>
{
    const float SquaredTolerance = 0.00001f * 0.00001f;

    public bool Equals(Vector3 x, Vector3 y)
    {
        float dx = x.X - y.X, dy = x.Y - y.Y, dz = x.Z - y.Z;
        return dx * dx + dy * dy + dz * dz < SquaredTolerance;
    }

    public int GetHashCode(Vector3 obj) => Bits(obj.X) ^ Bits(obj.Y) << 2 ^ Bits(obj.Z) >> 2;

    /// <summary>Returns the bits of a float, the same for 0 and -0.</summary>
    internal static int Bits(float value) => value == 0 ? 0 : BitConverter.SingleToInt32Bits(value);
}

/// <summary>
/// Treats almost identical rotations as equal, but not a quaternion and its negation. Unsuitable for hash tables: the hash codes of almost
/// identical rotations may differ.
/// </summary>
public class QuaternionComparer : IEqualityComparer<Quaternion>
{
    /// <summary>The dot product of identical rotations is 1.</summary>
    const float MinDotProduct = 0.999999f;

    public bool Equals(Quaternion x, Quaternion y) => x.X * y.X + x.Y * y.Y + x.Z * y.Z + x.W * y.W > MinDotProduct;

    public int GetHashCode(Quaternion obj) =>
        Vector3Comparer.Bits(obj.X) ^ Vector3Comparer.Bits(obj.Y) << 2 ^ Vector3Comparer.Bits(obj.Z) >> 2 ^ Vector3Comparer.Bits(obj.W) >> 1;
}

/// <summary>Compares every side exactly; unlike the record's own equality, NaN never equals NaN.</summary>
public class RectComparer : IEqualityComparer<Rect>
{
    public bool Equals(Rect x, Rect y) => x.X == y.X && x.Y == y.Y && x.Width == y.Width && x.Height == y.Height;

    public int GetHashCode(Rect obj) =>
        Vector3Comparer.Bits(obj.X) ^ Vector3Comparer.Bits(obj.Width) << 2 ^ Vector3Comparer.Bits(obj.Y) >> 2
        ^ Vector3Comparer.Bits(obj.Height) >> 1;
}
