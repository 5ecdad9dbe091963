namespace Kestra.Vantrel.CameraTools;

/// <summary>What layers of a camera do while nobody asks for anything.</summary>
public interface ICameraOffsetLayerDefaults
{
    ICameraConfig? DefaultConfigForOffsetLayer(int layer);
    ICameraTargetInfoSource? DefaultTargetForOffsetLayer(int layer);

    /// <summary>Layers that exist from the start.</summary>
    IReadOnlyList<int> DefaultOffsetLayers { get; }
}
