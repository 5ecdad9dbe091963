namespace Kestra.Vantrel;

/// <summary>Where a layer's depth range starts. Ranges start at their far end, because layers are placed from the back to the front.</summary>
/// <param name="PreviousLayerDepth">
/// The distance from the camera to the far end of this layer's range, which is just in front of the previous (next lower) layer.
/// </param>
public readonly record struct CameraDepthLayerInfo(int Layer, float PreviousLayerDepth);
