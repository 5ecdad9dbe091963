namespace Kestra.Vantrel.CameraTools;

/// <summary>How a layer of a camera moves to its target.</summary>
public interface ICameraConfig
{
    ICameraConfigDimension Move { get; }

    /// <summary>For the distance and for the size of an orthographic view.</summary>
    ICameraConfigDimension Zoom { get; }
    ICameraConfigDimension Rotate { get; }

    /// <summary>Goes on while the game's time is slowed down or stands still.</summary>
    bool IgnoreTimeScaling { get; }

    /// <summary>The picture stays when layers below move; this layer then eases back to its own target.</summary>
    bool AdjustToPreviousLayers { get; }

    /// <summary>The next layer above cancels this layer's movements.</summary>
    bool ShiftBeneathSubsequentLayers { get; }
}
