namespace Vell.Engine;

enum SkeletonEasing { Linear, Sine, In, Out, InOut, Back }

/// <summary>A keyframe. Its easing applies between this key and the next one.</summary>
/// <param name="X">For a rotation, the angle in degrees. Y is unused then.</param>
readonly record struct SkeletonKey(float Time, float X, float Y, SkeletonEasing Easing)
{
    public static (float X, float Y) Sample(SkeletonKey[] keys, float time)
    {
        ref readonly var first = ref keys[0];
        if (time <= first.Time) return (first.X, first.Y);
        for (int i = 1; i < keys.Length; i++)
        {
            ref readonly var to = ref keys[i];
            if (time >= to.Time) continue;
            ref readonly var from = ref keys[i - 1];
            float amount = Ease(from.Easing, (time - from.Time) / (to.Time - from.Time));
            return (from.X + (to.X - from.X) * amount, from.Y + (to.Y - from.Y) * amount);
        }
        return (keys[^1].X, keys[^1].Y);
    }

    static float Ease(SkeletonEasing easing, float t) => easing switch
    {
        SkeletonEasing.Sine => .5f - .5f * MathF.Cos(MathF.PI * t),
        SkeletonEasing.In => t * t * t,
        SkeletonEasing.Out => 1 - Cube(1 - t),
        SkeletonEasing.InOut => t < .5f ? 4 * t * t * t : 1 - Cube(2 - 2 * t) / 2,
        // The usual cubic function for an overshoot of 10 %.
        SkeletonEasing.Back => 1 + 2.70158f * Cube(t - 1) + 1.70158f * (t - 1) * (t - 1),
        _ => t,
    };

    static float Cube(float x) => x * x * x;
}
