/*
 * Passes the order that the layer's sorter assigns on to renderers and canvases. The base class
 * calls Request for each new lens, whose event then reapplies the order to both lists.
 * SortedArtRoot only registers its transform, so that the art below it is sorted as one group.
 */
namespace Kestra.Vantrel.Sorting;

/// <summary>Sets the drawing order of its renderers and canvases.</summary>
public class SortedArt : SortedArtBehaviour<ArtLayerSorterLens>, IHierarchyComponent
{
    [Authored] List<Renderer> renderers = [];
    [Authored] List<Canvas> canvases = [];

    public void AddRenderer(Renderer renderer)
    {
        renderers.Add(renderer);
        // Without a lens, the renderer waits in the list until Request sorts it.
        if (CurrentLens != null) Sort(renderer, CurrentLens.Order);
    }

    public void AddCanvas(Canvas canvas)
    {
        canvases.Add(canvas);
        if (CurrentLens != null) Sort(canvas, CurrentLens.Order);
    }

    public void HierarchyChanged(HierarchyComponentEvent evt)
    {
        if (CurrentLens != null) CurrentSorter!.MarkMoved();
    }

    protected override ArtLayerSorterLens Request(ArtLayerSorter sorter)
    {
        var lens = sorter.RequestLens(Transform, Subordering);
        lens.OnOrderChanged += UpdateSortingOrder;
        // Applies a new layer at once, with order 0 until the sorter's LateFrame. CurrentLens
        // isn't assigned yet, so the order comes from the new lens.
        SortAll(lens.Order);
        return lens;
    }

    void UpdateSortingOrder() => SortAll(CurrentLens!.Order);

    void SortAll(int order)
    {
        foreach (var renderer in renderers) Sort(renderer, order);
        foreach (var canvas in canvases) Sort(canvas, order);
    }

    void Sort(Renderer renderer, int order) => (renderer.SortingOrder, renderer.SortingLayer) = (order, CurrentLayerId);
}

/// <summary>Keeps the art below its object together in the drawing order.</summary>
public class SortedArtRoot : SortedArtBehaviour<ArtLayerSorterRootLens>
{
    protected override ArtLayerSorterRootLens Request(ArtLayerSorter sorter) => sorter.RegisterRoot(Transform, Subordering);
}
