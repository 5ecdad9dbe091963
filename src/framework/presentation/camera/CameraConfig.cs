namespace Kestra.Vantrel.CameraTools;

/// <summary>A configuration made by code. Unless told otherwise the camera is at its target in every frame.</summary>
public sealed record CameraConfig : ICameraConfig
{
    public ICameraConfigDimension Move { get; init; } = CameraConfigDimension.Zero;
    public ICameraConfigDimension Rotate { get; init; } = CameraConfigDimension.Zero;
    public ICameraConfigDimension Zoom { get; init; } = CameraConfigDimension.Zero;
    public bool AdjustToPreviousLayers { get; set; }
    public bool IgnoreTimeScaling { get; set; }
    public bool ShiftBeneathSubsequentLayers { get; set; }
}
