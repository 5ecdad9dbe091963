namespace Kestra.Vantrel.Sorting;

/// <summary>Has one sorter for each sorting layer. Scenes that show the same layer share this factory, or the layer would be numbered twice.</summary>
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
