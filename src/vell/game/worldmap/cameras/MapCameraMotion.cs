using Kestra.Vantrel.CameraTools;
using Kestra.Vantrel.Util;
using CameraConfigDimension = Kestra.Vantrel.CameraTools.CameraConfigDimension;

namespace Vell.Game.WorldMap;

/// <summary>How fast a camera of the map follows its target.</summary>
public sealed class MapCameraMotion : Asset, ICameraConfig
{
    /// <summary>How far the camera lags behind, in seconds.</summary>
    [Authored] public float MoveTime { get; init; }

    /// <summary>How far the zoom lags behind, in seconds.</summary>
    [Authored] public float ZoomTime { get; init; }

    public ICameraConfigDimension Move => field ??= new CameraConfigDimension(MoveTime, MaxVelocity: SpringDamping.NoSpeedLimit);
    public ICameraConfigDimension Zoom => field ??= new CameraConfigDimension(ZoomTime, MaxVelocity: SpringDamping.NoSpeedLimit);
    public ICameraConfigDimension Rotate => CameraConfigDimension.Zero;
    public bool IgnoreTimeScaling => false;
    public bool AdjustToPreviousLayers => false;
    public bool ShiftBeneathSubsequentLayers => false;
}
