using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Sets the sorting layer and order of the renderer on the same object.</summary>
public sealed class SetRendererOrder : VantrelInitializableBehaviour
{
    [Authored] public string sortingLayerName = "Default";
    [Authored] public int sortingOrder;

    protected override void Initialized()
    {
        base.Initialized();
        if (Get<Renderer>() is not { } renderer) return;
        renderer.SortingLayer = SortingLayers.Find(sortingLayerName);
        renderer.SortingOrder = sortingOrder;
    }
}
