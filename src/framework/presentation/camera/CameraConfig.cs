namespace Kestra.Vantrel.CameraTools;

/// <summary>A camera configuration that is created in code. By default, the camera follows its target without any delay.</summary>
public sealed record CameraConfig : ICameraConfig
{
    public ICameraConfigDimension Move { get; init; } = CameraConfigDimension.Zero;
    public ICameraConfigDimension Rotate { get; init; } = CameraConfigDimension.Zero;
    public ICameraConfigDimension Zoom { get; init; } = CameraConfigDimension.Zero;

    /// <summary>Whether the camera's layer compensates for movements of the layers below.</summary>
    public bool AdjustToPreviousLayers { get; set; }
    public bool IgnoreTimeScaling { get; set; }

    /// <summary>Whether the next layer above compensates for movements of this camera layer.</summary>
    public bool ShiftBeneathSubsequentLayers { get; set; }
}
