namespace Vell.Arena;

/// <summary>The way across the bowl, from one lip down through the middle and up to the other: the lower part of an ellipse.</summary>
sealed class BowlProfile
{
    const int Steps = 20;

    readonly float[] lengths = new float[Steps + 1], offsets = new float[Steps + 1];

    /// <param name="arcDegrees">To each side of the lowest point.</param>
    /// <param name="offset">Added to every point.</param>
    public BowlProfile(float width, float height, float arcDegrees, Vector2 offset)
    {
        var before = Vector2.Zero;
        for (int i = 0; i <= Steps; i++)
        {
            var point = PointAt(float.Lerp(-arcDegrees, arcDegrees, i / (float)Steps), width, height) + offset;
            if (i > 0) lengths[i] = lengths[i - 1] + Vector2.Distance(before, point);
            (offsets[i], before) = (point.X, point);
        }
    }

    public float Length => lengths[Steps];

    /// <summary>How far from the middle one is after such a way, below 0 on the side where it begins.</summary>
    public float GetOffsetAt(float way)
    {
        int next = Array.BinarySearch(lengths, way);
        if (next >= 0) return offsets[next];
        next = ~next;
        if (next == 0) return offsets[0];
        if (next > Steps) return offsets[Steps];
        return float.Lerp(offsets[next - 1], offsets[next], (way - lengths[next - 1]) / (lengths[next] - lengths[next - 1]));
    }

    static Vector2 PointAt(float degrees, float width, float height)
    {
        float slope = MathF.Tan((90 - degrees) * MathF.PI / 180);
        float x = width * height / MathF.Sqrt(height * height + slope * slope * width * width);
        return new(degrees < 0 ? -x : x, height - width * height / MathF.Sqrt(width * width + height * height / (slope * slope)));
    }
}
