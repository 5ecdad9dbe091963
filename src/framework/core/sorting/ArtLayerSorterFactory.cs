namespace Kestra.Vantrel.Sorting;

/// <summary>Has one sorter for each sorting layer. Bound once for the whole run, or one layer would be numbered twice.</summary>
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
