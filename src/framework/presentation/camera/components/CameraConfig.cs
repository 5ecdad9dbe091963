using Kestra.Vantrel.CameraTools;

namespace Vell.Framework.Presentation;

/// <summary>A camera configuration that is authored on a scene object.</summary>
public sealed class CameraConfig : Component, ICameraConfig
{
    [Authored] public bool IgnoreTimeScaling;
    [Authored] public bool adjustToPreviousLayers;
    [Authored] public bool shiftBeneathSubsequentLayers;
    [Authored] public CameraConfigDimension MoveDimension = CameraConfigDimension.Zero;
    [Authored] public CameraConfigDimension ZoomDimension = CameraConfigDimension.Zero;
    [Authored] public CameraConfigDimension RotateDimension = CameraConfigDimension.Zero;

    public ICameraConfigDimension Move => MoveDimension;
    public ICameraConfigDimension Zoom => ZoomDimension;
    public ICameraConfigDimension Rotate => RotateDimension;
    public bool AdjustToPreviousLayers => adjustToPreviousLayers;
    public bool ShiftBeneathSubsequentLayers => shiftBeneathSubsequentLayers;
    bool ICameraConfig.IgnoreTimeScaling => IgnoreTimeScaling;
}
