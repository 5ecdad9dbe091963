namespace Vell.Engine;

/// <summary>Where a camera stands and how wide it sees: half its height when orthographic, an angle otherwise.</summary>
public readonly record struct CameraPose(Vector3 Position, Quaternion Rotation, float FieldOfView, float OrthographicSize)
{
    public static CameraPose Blend(in CameraPose from, in CameraPose to, float part) => new(
        Vector3.Lerp(from.Position, to.Position, part),
        Quaternion.Slerp(from.Rotation, to.Rotation, part),
        from.FieldOfView + (to.FieldOfView - from.FieldOfView) * part,
        from.OrthographicSize + (to.OrthographicSize - from.OrthographicSize) * part);
}
