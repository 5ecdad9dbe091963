namespace Vell.Engine;

/// <summary>How far a bone is from its rest: added degrees (clockwise) and offset (y down), multiplied scale.</summary>
record struct BonePose(float Rotation, float X, float Y, float ScaleX, float ScaleY)
{
    public static readonly BonePose Rest = new(0, 0, 0, 1, 1);

    /// <summary>Turns the short way round, so that a figure does not unwind after a somersault.</summary>
    public static BonePose Lerp(in BonePose from, in BonePose to, float amount) => new(
        to.Rotation - MathF.IEEERemainder(to.Rotation - from.Rotation, 360) * (1 - amount),
        from.X + (to.X - from.X) * amount,
        from.Y + (to.Y - from.Y) * amount,
        from.ScaleX + (to.ScaleX - from.ScaleX) * amount,
        from.ScaleY + (to.ScaleY - from.ScaleY) * amount);
}
