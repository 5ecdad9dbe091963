using Kestra.Vantrel.CameraTools;

namespace Vell.Game.WorldMap;

/// <summary>A view of the planet, which the camera shows while this component is active.</summary>
public sealed class WorldMapPlanetaryCamera : VantrelInitializableBehaviour, ICameraTargetInfoSource
{
    [Authored] internal MapCameraMotion cameraConfig = null!;
    [Authored] internal UIRect viewRect = null!;

    /// <summary>If negative, controls the camera itself instead of a layer on top of it.</summary>
    [Authored] internal int offsetLayer = -1;
    [Authored] internal float priority;
    [Inject] readonly ICameraHandlerSource cameraHandlerSource = null!;

    CameraOverrideHandle? overrideHandle;

    public CameraTargetInfo TargetInfo { get; private set; }

    /// <summary>Rotates the view around the vertical axis.</summary>
    public void OrbitTo(float degrees)
    {
        Initialize();
        viewRect.EulerAngles = viewRect.EulerAngles with { Y = degrees };
        TargetInfo = CameraRequests.Measure(viewRect);
    }

    protected override void InitializedThenEnabled()
    {
        TargetInfo = CameraRequests.Measure(viewRect);
        overrideHandle ??= CameraRequests.Request(cameraHandlerSource, offsetLayer, priority, cameraConfig, this);
    }

    protected override void Deactivated()
    {
        overrideHandle.IfAlive()?.Finish();
        overrideHandle = null;
    }
}
