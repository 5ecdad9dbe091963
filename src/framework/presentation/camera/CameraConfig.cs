namespace Kestra.Vantrel.CameraTools;

/// <summary>A camera configuration that is created in code. By default, the camera follows its target without any delay.</summary>
public sealed record CameraConfig : ICameraConfig
{
    public ICameraConfigDimension Move { get; init; } = CameraConfigDimension.Zero;
    public ICameraConfigDimension Rotate { get; init; } = CameraConfigDimension.Zero;
    public ICameraConfigDimension Zoom { get; init; } = CameraConfigDimension.Zero;
    public bool AdjustToPreviousLayers { get; set; }
    public bool IgnoreTimeScaling { get; set; }
    public bool ShiftBeneathSubsequentLayers { get; set; }
}
