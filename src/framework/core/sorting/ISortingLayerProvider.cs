using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Sorting;

/// <summary>The sorting layer of the art in a context.</summary>
public interface ISortingLayerProvider
{
    IDiscernibleValue<int> SortingLayerId { get; }
}

/// <summary>A layer that is set by number, or taken from another provider until the next number.</summary>
public class SortingLayerProvider : ISortingLayerProvider
{
    readonly DiscernibleStruct<int> assignedLayer;
    readonly DiscernibleWrapperWithDefault<int> layerWrapper;

    public SortingLayerProvider(int id)
    {
        assignedLayer = new(id);
        layerWrapper = new(0, assignedLayer);
    }

    public IDiscernibleValue<int> SortingLayerId => layerWrapper;

    public void UpdateValue(int layer)
    {
        assignedLayer.UpdateValue(layer);
        layerWrapper.UpdateWrappedObservable(assignedLayer);
    }

    public void UpdateValue(IDiscernibleValue<int>? layer)
    {
        if (layer != null) layerWrapper.UpdateWrappedObservable(layer);
    }
}

/// <inheritdoc/>
public class SortingLayerProviderComponent : Component, ISortingLayerProvider
{
    readonly SortingLayerProvider provider = new(SortingLayers.Default);

    public IDiscernibleValue<int> SortingLayerId => provider.SortingLayerId;

    public void UpdateValue(int layer) => provider.UpdateValue(layer);
    public void UpdateValue(IDiscernibleValue<int>? layer) => provider.UpdateValue(layer);
}
