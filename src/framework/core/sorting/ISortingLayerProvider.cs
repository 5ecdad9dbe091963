using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.Sorting;

/// <summary>Provides the sorting layer for the art in a context.</summary>
public interface ISortingLayerProvider
{
    IDiscernibleValue<int> SortingLayerId { get; }
}

/// <summary>A sorting layer that is set by ID, or follows another provider until the next ID is set.</summary>
public class SortingLayerProvider : ISortingLayerProvider
{
    readonly DiscernibleStruct<int> assignedLayer;
    readonly DiscernibleWrapperWithDefault<int> layerWrapper;

    public SortingLayerProvider(int id)
    {
        assignedLayer = new(id);
        layerWrapper = new(defaultValue: 0, assignedLayer);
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
