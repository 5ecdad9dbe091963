namespace Kestra.Vantrel;

/// <summary>Stands in the band of a layer; a layer is as thick as its thickest member.</summary>
public interface ICameraDepthSorterComponent
{
    /// <summary>Called every frame with the band's place; answers how much depth this member needs.</summary>
    void OnDepthRecalculated(in CameraDepthLayerInfo info, out float newSizeInLayer);
}
