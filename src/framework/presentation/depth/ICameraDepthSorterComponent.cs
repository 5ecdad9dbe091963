namespace Kestra.Vantrel;

/// <summary>A component in the depth range of a layer, which is as thick as its thickest component.</summary>
public interface ICameraDepthSorterComponent
{
    /// <summary>Called every frame with the start of the layer's depth range. Returns how much depth this component needs.</summary>
    void OnDepthRecalculated(in CameraDepthLayerInfo info, out float newSizeInLayer);
}
