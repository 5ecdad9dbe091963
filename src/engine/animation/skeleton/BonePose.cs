namespace Vell.Engine;

/// <summary>The difference of a bone from its rest pose: added degrees (clockwise) and offset (y down), and a factor for the scale.</summary>
record struct BonePose(float Rotation, float X, float Y, float ScaleX, float ScaleY)
{
    public static readonly BonePose Rest = new(0, 0, 0, 1, 1);

    /// <summary>Interpolates between two poses. Rotates the shorter way, so that a figure doesn't unwind after a somersault.</summary>
    public static BonePose Lerp(in BonePose from, in BonePose to, float amount) => new(
        to.Rotation - MathF.IEEERemainder(to.Rotation - from.Rotation, 360) * (1 - amount),
        from.X + (to.X - from.X) * amount,
        from.Y + (to.Y - from.Y) * amount,
        from.ScaleX + (to.ScaleX - from.ScaleX) * amount,
        from.ScaleY + (to.ScaleY - from.ScaleY) * amount);
}
