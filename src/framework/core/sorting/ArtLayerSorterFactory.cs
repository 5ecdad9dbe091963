namespace Kestra.Vantrel.Sorting;

/// <summary>Creates one sorter per sorting layer. Scenes that show the same layer must share this factory, or the layer would be numbered twice.</summary>
public class ArtLayerSorterFactory(Instantiator instantiator)
{
    readonly Dictionary<int, ArtLayerSorter> sorters = [];

    public ArtLayerSorter Create(int layerId)
    {
        if (!sorters.TryGetValue(layerId, out var sorter))
            sorters[layerId] = sorter = instantiator.AddComponent<ArtLayerSorter>(instantiator.CreateObject(SortingLayers.NameOf(layerId)));
        return sorter;
    }
}
