namespace Vell.Engine;

/// <summary>
/// A way to film the scene. The rig on a real camera takes the pose of the active virtual camera with the highest priority. It stands
/// where its object stands, unless a <see cref="CameraFraming"/> beside it follows something.
/// </summary>
public sealed class VirtualCamera : Component
{
    [Authored] public int Priority;
    [Authored] public float FieldOfView = 60;
    [Authored] public float OrthographicSize = 5;

    public CameraFraming? Framing => Get<CameraFraming>();

    internal CameraPose Pose => new(Transform.Position, Transform.Rotation, FieldOfView, OrthographicSize);

    protected override void Activated() => World.Renderers.VirtualCameras.Add(this);
    protected override void Deactivated() => World.Renderers.VirtualCameras.Remove(this);
}
