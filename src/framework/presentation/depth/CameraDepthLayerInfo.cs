namespace Kestra.Vantrel;

/// <summary>The start of a layer's depth range: the distance from the camera to its far side.</summary>
public readonly record struct CameraDepthLayerInfo(int Layer, float PreviousLayerDepth);
