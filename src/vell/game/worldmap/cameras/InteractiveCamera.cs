using Kestra.Vantrel.CameraTools;

namespace Vell.Game.WorldMap;

/// <summary>Makes a camera show a rectangle that the player moves.</summary>
public sealed class InteractiveCamera : VantrelInitializableBehaviour, ICameraTargetInfoSource
{
    [Authored] internal MapCameraMotion cameraConfig = null!;
    [Authored] internal UIRect viewRect = null!;

    /// <summary>If negative, controls the camera itself instead of a layer on top of it.</summary>
    [Authored] internal int offsetLayer = -1;
    [Authored] internal float priority;
    [Authored] internal float minDiagonal = 1, maxDiagonal = 100;
    [Inject] readonly ICameraHandlerSource cameraHandlerSource = null!;

    CameraOverrideHandle? overrideHandle;

    public CameraTargetInfo TargetInfo { get; private set; }

    public void MoveTo(Vector3 pos)
    {
        viewRect.Position = pos;
        UpdateTargetInfo();
    }

    public void MoveBy(Vector3 deltaPos) => MoveTo(viewRect.Position + deltaPos);

    /// <summary>Shrinks the visible area by this fraction of its diagonal. Negative values enlarge it.</summary>
    public void ZoomBy(float scaleFactor)
    {
        float diagonal = viewRect.Rect.Size.Length();
        viewRect.SizeDelta *= Math.Clamp(diagonal * (1 - scaleFactor), minDiagonal, maxDiagonal) / diagonal;
    }

    public void UpdateTargetInfo() => TargetInfo = CameraRequests.Measure(viewRect);

    /// <summary>Jumps to the target immediately.</summary>
    public void JumpToDestination() => cameraHandlerSource.CameraHandler?.JumpToDestination();

    protected override void Initialized()
    {
        UpdateTargetInfo();
        overrideHandle = CameraRequests.Request(cameraHandlerSource, offsetLayer, priority, cameraConfig, this);
    }

    protected override void Frame() => UpdateTargetInfo();
    protected override void Destroyed() => overrideHandle.IfAlive()?.Finish();
}
