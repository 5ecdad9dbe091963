using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel;

/// <summary>
/// Gives each layer number its own depth range in front of a camera, with higher numbers closer to it, so that 3D objects and effects can be
/// placed between canvases. The ranges are recalculated every frame, starting at the far end.
/// </summary>
[CallbackOrder(Late = 400)] // After the cameras have moved.
public sealed class CameraDepthSorter : VantrelInitializableBehaviour
{
    const float startPositionMultiplier = .99f;
    const float Gap = .1f;

    readonly LensManager<MutableLens<CameraDepthSorterConfig>, CameraDepthSorterConfig> depthLenses = new(default);
    readonly SortedList<int, List<ICameraDepthSorterComponent>> layersCache = [];
    readonly SortedList<int, LayoutValue> layoutValues = [];
    bool isDirty;

    [Inject] readonly Config config;

    public readonly record struct Config(Camera ReferenceCamera);

    public sealed class Factory : Factory<Config, CameraDepthSorter>;

    readonly record struct LayoutValue(float Depth, float Thickness);

    float FarthestDepth => config.ReferenceCamera.FarClip * startPositionMultiplier;

    /// <summary>Reserves a place in a layer until the lens is finished. Its data can be changed meanwhile.</summary>
    public IMutableDestructibleLens<CameraDepthSorterConfig> RequestLens(CameraDepthSorterConfig info)
    {
        var lens = depthLenses.CreateLens();
        lens.SetData(info);
        lens.UpdateDelegate = (_, _) => isDirty = true;
        lens.Always(() => isDirty = true);
        isDirty = true;
        return lens;
    }

    /// <summary>Returns the distance at which the layer's range starts. An unused layer shares the range of the next lower one.</summary>
    public float GetDepth(int forLayer)
    {
        for (int i = layoutValues.Count - 1; i >= 0; i--)
            if (layoutValues.GetKeyAtIndex(i) <= forLayer) return layoutValues.GetValueAtIndex(i).Depth;
        return FarthestDepth;
    }

    public float GetThickness(int forLayer) => layoutValues.TryGetValue(forLayer, out var value) ? value.Thickness : 0;

    /// <summary>
    /// Returns the highest layer in use. Layers that don't count as layerable (nothing needs to be placed above them, as with the pointing finger)
    /// are ignored unless <paramref name="overrideLayerable"/> is true.
    /// </summary>
    public int GetCurrentMaxLayer(bool overrideLayerable)
    {
        int? highest = null;
        var lenses = depthLenses.Lenses;
        for (int i = 0; i < lenses.Count; i++)
        {
            var data = lenses[i].Data;
            // The comparison is negated because it has to succeed while there is no highest layer yet.
            if ((overrideLayerable || data.CountsAsLayerable) && !(highest >= data.Layer)) highest = data.Layer;
        }
        if (highest == null) Snitch.Log("No layerlenses found");
        return highest ?? 0;
    }

    /// <summary>All layers in use, ascending.</summary>
    public Queue<int> GetLayersToSort() => new(depthLenses.Lenses.Select(lens => lens.Data.Layer).Distinct().Order());

    protected override void LateFrame() => RebuildLayoutValues();

    void RebuildLayoutValues()
    {
        if (isDirty) RebuildCache();
        layoutValues.Clear();
        float depth = FarthestDepth;
        for (int i = 0; i < layersCache.Count; i++)
        {
            int layer = layersCache.GetKeyAtIndex(i);
            float thickness = 0;
            foreach (var component in layersCache.GetValueAtIndex(i))
            {
                if (component.IsAlive()) thickness = Math.Max(thickness, ThicknessOf(component, new(layer, depth)));
            }
            layoutValues.Add(layer, new(depth, thickness));
            depth -= thickness + Gap;
        }
    }

    /// <summary>If a component throws an exception, its thickness is 0, and the layers in front of it are still updated.</summary>
    float ThicknessOf(ICameraDepthSorterComponent component, in CameraDepthLayerInfo info)
    {
        try
        {
            component.OnDepthRecalculated(info, out float size);
            return size;
        }
        catch (Exception error)
        {
            World.Log.Exception(error, component);
            return 0;
        }
    }

    void RebuildCache()
    {
        isDirty = false;
        for (int i = 0; i < layersCache.Count; i++) VantrelListPool<ICameraDepthSorterComponent>.Release(layersCache.GetValueAtIndex(i));
        layersCache.Clear();
        var lenses = depthLenses.Lenses;
        for (int i = 0; i < lenses.Count; i++)
        {
            var data = lenses[i].Data;
            if (!layersCache.TryGetValue(data.Layer, out var members))
                layersCache.Add(data.Layer, members = VantrelListPool<ICameraDepthSorterComponent>.Claim());
            if (data.DepthComponent != null) members.Add(data.DepthComponent);
        }
    }
}
