namespace Vell.Engine;

/// <summary>The world's random numbers. With a seed the sequence can be repeated; tests can set the next values.</summary>
public sealed class RandomSource(int? seed = null)
{
    /// <summary>The number of steps from 0 to 1 that a float can represent exactly.</summary>
    const int Steps = 1 << 24;

    readonly Random random = seed is { } value ? new(value) : new();
    readonly Queue<float> fixedDraws = new();

    /// <summary>A random number from 0 to 1, both included.</summary>
    public float Value => fixedDraws.Count > 0 ? fixedDraws.Dequeue() : random.Next(0, Steps + 1) / (float)Steps;

    /// <summary>Returns a random number between the two ends, both included.</summary>
    public float Range(float from, float to) => from + (to - from) * Value;

    /// <summary>Returns a random whole number below <paramref name="to"/>, or <paramref name="from"/> if the range is empty.</summary>
    public int Range(int from, int to)
    {
        if (to <= from) return from;
        return fixedDraws.Count > 0 ? from + Math.Min((int)(fixedDraws.Dequeue() * (to - from)), to - from - 1) : random.Next(from, to);
    }

    public Vector3 OnUnitSphere()
    {
        float z = Range(-1f, 1f), angle = Range(0, 2 * MathF.PI), radius = MathF.Sqrt(1 - z * z);
        return new(radius * MathF.Cos(angle), radius * MathF.Sin(angle), z);
    }

    /// <summary>Sets the next random numbers, as fractions from 0 to 1.</summary>
    public void SetNextDraws(params ReadOnlySpan<float> draws)
    {
        foreach (float draw in draws) fixedDraws.Enqueue(draw);
    }
}
