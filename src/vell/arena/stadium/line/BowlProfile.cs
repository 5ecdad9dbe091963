namespace Vell.Arena;

/// <summary>The cross-section of the bowl, from one lip down through the middle and up to the other: the lower part of an ellipse.</summary>
sealed class BowlProfile
{
    const int Steps = 20;

    readonly float[] lengths = new float[Steps + 1], offsets = new float[Steps + 1];

    /// <param name="width">From the middle of the ellipse to its side.</param>
    /// <param name="height">From the middle of the ellipse to its lowest point.</param>
    /// <param name="arcDegrees">How far the arc reaches to each side of its lowest point.</param>
    /// <param name="offset">Added to every point.</param>
    public BowlProfile(float width, float height, float arcDegrees, Vector2 offset)
    {
        var previousPoint = Vector2.Zero;
        for (int i = 0; i <= Steps; i++)
        {
            var point = PointAt(float.Lerp(-arcDegrees, arcDegrees, i / (float)Steps), width, height) + offset;
            if (i > 0) lengths[i] = lengths[i - 1] + Vector2.Distance(previousPoint, point);
            (offsets[i], previousPoint) = (point.X, point);
        }
    }

    public float Length => lengths[Steps];

    /// <summary>Returns the horizontal distance from the middle after this length of the arc. Negative on the side where the arc begins.</summary>
    public float GetOffsetAt(float arcLength)
    {
        int index = Array.BinarySearch(lengths, arcLength);
        if (index >= 0) return offsets[index];
        index = ~index;
        if (index == 0) return offsets[0];
        if (index > Steps) return offsets[Steps];
        return float.Lerp(offsets[index - 1], offsets[index], (arcLength - lengths[index - 1]) / (lengths[index] - lengths[index - 1]));
    }

    /// <summary>Returns the point of the ellipse in a direction from its middle: 0 degrees is the lowest point, from which the result is measured.</summary>
    static Vector2 PointAt(float degrees, float width, float height)
    {
        float slope = MathF.Tan((90 - degrees) * MathF.PI / 180);
        float x = width * height / MathF.Sqrt(height * height + slope * slope * width * width);
        return new(degrees < 0 ? -x : x, height - width * height / MathF.Sqrt(width * width + height * height / (slope * slope)));
    }
}
