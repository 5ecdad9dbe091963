using Kestra.Vantrel.CameraTools;

namespace Vell.Game.WorldMap;

/// <summary>Keeps a camera at the last position that it was given.</summary>
public sealed class DollyCamera : VantrelInitializableBehaviour, ICameraTargetInfoSource
{
    [Authored] internal MapCameraMotion cameraConfig = null!;

    /// <summary>If negative, controls the camera itself instead of a layer on top of it.</summary>
    [Authored] internal int offsetLayer = -1;
    [Authored] internal float priority;
    [Inject] readonly ICameraHandlerSource cameraHandlerSource = null!;

    CameraOverrideHandle? overrideHandle;

    /// <summary>At the world's origin until a position is given.</summary>
    public CameraTargetInfo TargetInfo { get; private set; } = CameraRequests.Measure(null);

    public void RepositionAndLookAt(Vector3 pos, Vector3 lookAtPos) => RepositionAndLookAlong(pos, lookAtPos - pos);

    public void RepositionAndLookAlong(Vector3 pos, Vector3 viewDir) =>
        TargetInfo = TargetInfo with { CapturePosition = pos, CaptureEulers = Angles.ToEuler(Angles.LookAlong(viewDir)) };

    protected override void Initialized() => overrideHandle = CameraRequests.Request(cameraHandlerSource, offsetLayer, priority, cameraConfig, this);
    protected override void Destroyed() => overrideHandle.IfAlive()?.Finish();
}
