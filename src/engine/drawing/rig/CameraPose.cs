namespace Vell.Engine;

/// <summary>
/// The position, rotation and zoom of a camera. The zoom is half the height of the view for orthographic cameras, and an angle for others.
/// </summary>
public readonly record struct CameraPose(Vector3 Position, Quaternion Rotation, float FieldOfView, float OrthographicSize)
{
    public static CameraPose Blend(in CameraPose from, in CameraPose to, float amount) => new(
        Vector3.Lerp(from.Position, to.Position, amount),
        Quaternion.Slerp(from.Rotation, to.Rotation, amount),
        from.FieldOfView + (to.FieldOfView - from.FieldOfView) * amount,
        from.OrthographicSize + (to.OrthographicSize - from.OrthographicSize) * amount);
}
