namespace Kestra.Vantrel.CameraTools;

/// <summary>The defaults for camera layers that have no request.</summary>
public interface ICameraOffsetLayerDefaults
{
    ICameraConfig? DefaultConfigForOffsetLayer(int layer);
    ICameraTargetInfoSource? DefaultTargetForOffsetLayer(int layer);

    /// <summary>Layers that exist from the start.</summary>
    IReadOnlyList<int> DefaultOffsetLayers { get; }
}
