namespace Vell.Engine;

/// <summary>
/// A way to film the scene. The <see cref="CameraRig"/> of a real camera uses the pose of the active virtual camera with the highest
/// priority. A virtual camera has the pose of its object, unless a <see cref="CameraFraming"/> on the same object follows a target.
/// </summary>
public sealed class VirtualCamera : Component
{
    [Authored] public int Priority;

    /// <summary>The vertical angle of the view in degrees, for cameras that aren't orthographic.</summary>
    [Authored] public float FieldOfView = 60;

    /// <summary>Half the height of the view in world units, for orthographic cameras.</summary>
    [Authored] public float OrthographicSize = 5;

    public CameraFraming? Framing => Get<CameraFraming>();

    internal CameraPose Pose => new(Transform.Position, Transform.Rotation, FieldOfView, OrthographicSize);

    protected override void Activated() => World.Renderers.VirtualCameras.Add(this);
    protected override void Deactivated() => World.Renderers.VirtualCameras.Remove(this);
}
