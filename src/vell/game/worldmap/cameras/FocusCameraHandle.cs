using Kestra.Vantrel.CameraTools;

namespace Vell.Game.WorldMap;

/// <summary>Makes a camera show a rectangle while this component is active.</summary>
public sealed class FocusCameraHandle : VantrelInitializableBehaviour, ICameraTargetInfoSource
{
    [Authored] internal MapCameraMotion cameraConfig = null!;
    [Authored] internal UIRect? viewRect;

    /// <summary>If negative, controls the camera itself instead of a layer on top of it.</summary>
    [Authored] internal int offsetLayer = -1;
    [Authored] internal float priority;

    /// <summary>Whether the rectangle is an offset to what the camera shows otherwise.</summary>
    [Authored] internal bool isAdditive;
    [Inject] readonly ICameraHandlerSource cameraHandlerSource = null!;

    CameraOverrideHandle? overrideHandle;

    public CameraTargetInfo TargetInfo { get; private set; }

    public void ReconfigureHandle()
    {
        DestroyHandle();
        overrideHandle = CameraRequests.Request(cameraHandlerSource, offsetLayer, priority, cameraConfig, this);
        UpdateTargetInfo();
    }

    public void DestroyHandle()
    {
        overrideHandle.IfAlive()?.Finish();
        overrideHandle = null;
    }

    /// <summary>Moves the rectangle, if there is one.</summary>
    public void FocusOn(Vector3 worldFocalPos, Vector3 viewDir)
    {
        if (viewRect == null) return;
        (viewRect.Position, viewRect.Rotation) = (worldFocalPos, Angles.LookAlong(viewDir));
        UpdateTargetInfo();
    }

    public void UpdateTargetInfo() => TargetInfo = CameraRequests.Measure(viewRect, isAdditive);

    protected override void InitializedThenEnabled() => ReconfigureHandle();
    protected override void Deactivated() => DestroyHandle();
}
