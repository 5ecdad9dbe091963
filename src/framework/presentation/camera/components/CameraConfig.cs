using Kestra.Vantrel.CameraTools;

namespace Vell.Framework.Presentation;

/// <summary>A camera configuration that is authored on a scene object.</summary>
public sealed class CameraConfig : Component, ICameraConfig
{
    [Authored] public bool IgnoreTimeScaling;

    /// <summary>Whether the camera's layer compensates for movements of the layers below.</summary>
    [Authored] public bool adjustToPreviousLayers;

    /// <summary>Whether the next layer above compensates for movements of this camera layer.</summary>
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
