using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Puts the renderer on the same object into its place among the others.</summary>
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
