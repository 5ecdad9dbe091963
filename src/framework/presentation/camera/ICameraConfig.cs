namespace Kestra.Vantrel.CameraTools;

/// <summary>How a layer of a camera moves to its target.</summary>
public interface ICameraConfig
{
    ICameraConfigDimension Move { get; }

    /// <summary>For the distance and for the size of an orthographic view.</summary>
    ICameraConfigDimension Zoom { get; }
    ICameraConfigDimension Rotate { get; }

    /// <summary>Whether the layer uses unscaled time, so that it also moves while the game is slowed down or paused.</summary>
    bool IgnoreTimeScaling { get; }

    /// <summary>
    /// Whether the layer compensates for movements of the layers below, so that the picture doesn't jump, and then eases back to its own target.
    /// </summary>
    bool AdjustToPreviousLayers { get; }

    /// <summary>Whether the next layer above compensates for this layer's movements.</summary>
    bool ShiftBeneathSubsequentLayers { get; }
}
