namespace Kestra.Vantrel;

/// <summary>Where a layer's band begins: the distance of its far face from the camera.</summary>
public readonly record struct CameraDepthLayerInfo(int Layer, float PreviousLayerDepth);
