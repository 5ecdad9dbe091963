namespace Vell.Engine;

/// <summary>
/// A value that changes over time, defined by keys. It is constant before the first and after the last key. Tangents are slopes; keys
/// without tangents are joined by straight lines. An infinite slope makes a step: the earlier value holds until the later key.
/// </summary>
public sealed class Curve : IAuthoredValue<Curve>
{
    readonly Key[] keys;

    public Curve(params ReadOnlySpan<Key> keys)
    {
        this.keys = keys.ToArray();
        for (int i = 1; i < this.keys.Length; i++)
        {
            ref Key previous = ref this.keys[i - 1], key = ref this.keys[i];
            if (!(key.Time > previous.Time))
                throw new FormatException($"the times of a curve's keys must increase, but {key.Time} follows {previous.Time}");
            float slope = (key.Value - previous.Value) / (key.Time - previous.Time);
            if (float.IsNaN(previous.OutTangent)) previous = previous with { OutTangent = slope };
            if (float.IsNaN(key.InTangent)) key = key with { InTangent = slope };
        }
    }

    public readonly record struct Key(float Time, float Value, float InTangent = float.NaN, float OutTangent = float.NaN);

    public ReadOnlySpan<Key> Keys => keys;
    public int Length => keys.Length;
    public Key this[int index] => keys[index];
    public Key First => keys[0];
    public Key Last => keys[^1];

    /// <summary>Returns a straight line from one point to another.</summary>
    public static Curve Line(float fromTime, float fromValue, float toTime, float toValue) => new(new Key(fromTime, fromValue), new Key(toTime, toValue));

    /// <summary>Returns a smooth curve from one point to another, level at both ends.</summary>
    public static Curve Ease(float fromTime, float fromValue, float toTime, float toValue) =>
        new(new Key(fromTime, fromValue, 0, 0), new Key(toTime, toValue, 0, 0));

    /// <summary>Returns the value at a time, or 0 if the curve has no keys.</summary>
    public float Evaluate(float time)
    {
        if (keys.Length == 0) return 0;
        // Written as a negation so that it also catches NaN.
        if (!(time > keys[0].Time)) return keys[0].Value;
        if (time >= keys[^1].Time) return keys[^1].Value;
        int low = 0, high = keys.Length - 1;
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (keys[middle].Time <= time) low = middle;
            else high = middle;
        }
        return Between(keys[low], keys[high], time);
    }

    static float Between(in Key from, in Key to, float time)
    {
        if (float.IsInfinity(from.OutTangent) || float.IsInfinity(to.InTangent)) return from.Value;
        float length = to.Time - from.Time, height = to.Value - from.Value, slope = height / length;
        // Straight lines hit whole numbers exactly, so that rounding down gives the value that authors expect.
        if (from.OutTangent == slope && to.InTangent == slope) return from.Value + (time - from.Time) * height / length;
        // Cubic Hermite interpolation.
        float t = (time - from.Time) / length, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * from.Value + (t3 - 2 * t2 + t) * length * from.OutTangent
            + (3 * t2 - 2 * t3) * to.Value + (t3 - t2) * length * to.InTangent;
    }

    /// <summary>Reads a curve written as {"keys": [{"time": 0, "value": 1}, ...]}. Keys may also have the slopes "in" and "out".</summary>
    static Curve IAuthoredValue<Curve>.Read(in AuthoredValue value)
    {
        if (!value.IsRecord || !value.TryGet("keys", out var keysValue)) throw new FormatException("must be a curve like { \"keys\": [{ \"time\": 0, \"value\": 1 }, ...] }");
        var keys = keysValue.Read<WrittenKey[]>();
        return new([.. keys.Select(key => new Key(key.Time, key.Value, key.In ?? float.NaN, key.Out ?? float.NaN))]);
    }

    record struct WrittenKey(float Time, float Value, float? In, float? Out);
}
