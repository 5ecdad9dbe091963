using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Which layer a group uses: that of its source canvas, or always the fallback layer.</summary>
public enum LayeringMode { Automatic = 0, AlwaysFallback = 5 }

/// <summary>
/// Makes each child fill the group, and places the children in the depth range of a layer. They keep their position and size on the screen,
/// whatever their depth.
/// </summary>
public sealed class CameraDepthSorterLayoutGroup : LayoutGroup
{
    const float Tolerance = .0001f;

    /// <summary>The position in the layer's depth range, from 0 (the far side) to 1 (the near side).</summary>
    [Authored] public float RelativePositionWithinLayer = 1;
    [Authored] public LayeringMode layeringMode;

    /// <summary>The camera whose depth ranges are used. Null for the default camera.</summary>
    [Authored] public CameraIdentifier? fallbackIdentifier;
    [Authored] public int fallbackLayer;

    /// <summary>The canvas whose layer is used in automatic mode. If null, <see cref="fallbackLayer"/> is used.</summary>
    [Authored] public CameraDepthSorterCanvas? depthLayerSource;

    [InjectOptional] readonly CameraIdentifierService? cameraDatabase;

    /// <summary>The lower left, upper left and upper right corner of the child that is being placed.</summary>
    readonly Vector3[] corners = new Vector3[3];
    readonly List<Rect> childInnerRects = [];
    CameraDepthSorter? baseDepthManager;

    protected override void Activated()
    {
        base.Activated();
        World.OnBeforeRender += UpdateDepthPositioning2;
    }

    protected override void Deactivated()
    {
        World.OnBeforeRender -= UpdateDepthPositioning2;
        base.Deactivated();
    }

    protected override void MeasureChildren(int axis)
    {
        float padding = PaddingAlong(axis), min = padding, preferred = padding, flexible = 0;
        foreach (var child in Children)
        {
            var size = ChildSize(child, axis);
            min = Math.Max(min, size.Min + padding);
            preferred = Math.Max(preferred, size.Preferred + padding);
            flexible = Math.Max(flexible, size.Flexible);
        }
        SetLayoutSize(axis, min, preferred, flexible);
    }

    protected override void PlaceChildren(int axis)
    {
        childInnerRects.Clear();
        var groupRect = Rect.Rect;
        foreach (var child in Children)
        {
            float width = InnerSize(child, axis: 0, groupRect.Width), height = InnerSize(child, axis: 1, groupRect.Height);
            childInnerRects.Add(new(
                groupRect.X + StartOffset(axis: 0, width), groupRect.Top - height - StartOffset(axis: 1, height), width, height));
        }
        UpdateDepthPositioning(cam: null);
    }

    /// <summary>Called before each frame is rendered.</summary>
    void UpdateDepthPositioning2() => UpdateDepthPositioning(cam: null);

    /// <param name="cam">Null for the canvas's camera.</param>
    void UpdateDepthPositioning(Camera? cam)
    {
        cam ??= Object.GetInParents<Canvas>()?.RenderCamera;
        if (!baseDepthManager.IsAlive())
            baseDepthManager = CameraIdentifierService.TryLookup(cameraDatabase, fallbackIdentifier)?.DepthManager;
        for (int i = Math.Min(Children.Count, childInnerRects.Count) - 1; i >= 0; i--)
            if (Children[i].IsAlive()) Place(Children[i], childInnerRects[i], cam);
    }

    void Place(UIRect child, Rect inner, Camera? cam)
    {
        var position = new Vector3(inner.Center, 0);
        var scale = Vector3.One;
        if (cam.IsAlive() && baseDepthManager.IsAlive())
        {
            Project(inner, cam, Depth(baseDepthManager));
            position = (corners[0] + corners[2]) / 2;
            scale = new(GetScale(corners[2] - corners[1], inner.Width), GetScale(corners[1] - corners[0], inner.Height), 1);
        }

        child.AnchorMin = child.AnchorMax = Rect.Pivot;
        child.Pivot = new(.5f);
        if (Vector2.Distance(child.SizeDelta, inner.Size) > Tolerance) child.SizeDelta = inner.Size;
        if (Vector3.Distance(child.LocalScale, scale) > Tolerance) child.LocalScale = scale;
        if (Vector3.Distance(child.AnchoredPosition3D, position) > Tolerance) child.AnchoredPosition3D = position;
    }

    /// <summary>Sets <see cref="corners"/> to those of the rectangle, moved along the camera's lines of sight to the given depth.</summary>
    void Project(Rect inner, Camera cam, float depth)
    {
        corners[0] = new(inner.Min, 0);
        corners[1] = new(inner.X, inner.Top, 0);
        corners[2] = new(inner.Max, 0);
        for (int i = 0; i < corners.Length; i++)
        {
            var pixel = cam.WorldToScreen(Rect.ToWorld(corners[i]));
            corners[i] = Rect.ToLocal(cam.ScreenToWorld(new(pixel.X, pixel.Y, depth)));
        }
    }

    float Depth(CameraDepthSorter sorter)
    {
        int layer = layeringMode == LayeringMode.Automatic && depthLayerSource.IsAlive() ? depthLayerSource.Layer : fallbackLayer;
        return sorter.GetDepth(layer) - sorter.GetThickness(layer) * RelativePositionWithinLayer;
    }

    static float GetScale(Vector3 edge, float length) => length == 0 ? 1 : edge.Length() / length;

    float InnerSize(UIRect child, int axis, float groupSize)
    {
        // A child whose minimum size exceeds the available space gets that size, and extends beyond the edge.
        // Negative padding doesn't make a child larger than the group.
        float available = groupSize - PaddingAlong(axis);
        return Math.Max(ChildSize(child, axis).Min, Math.Min(available, groupSize));
    }

    static LayoutSize ChildSize(UIRect child, int axis)
    {
        var size = SizeOf(child, axis);
        return size with { Flexible = Math.Max(1, size.Flexible) };
    }
}
