namespace Vell.Engine;

/// <summary>What a graphic needs in order to draw itself; handed from parent to child while a canvas is drawn.</summary>
public sealed class GraphicContext
{
    public DrawList List { get; private set; } = null!;
    public Camera Camera { get; private set; } = null!;

    /// <summary>Screen pixels for a unit of the canvas, so that text is rasterised sharp.</summary>
    public float PixelsPerUnit { get; private set; }

    /// <summary>The alpha of all groups above.</summary>
    public float Alpha { get; private set; }

    internal void Begin(DrawList list, Camera camera, float pixelsPerUnit)
    {
        (List, Camera, PixelsPerUnit) = (list, camera, pixelsPerUnit);
        clip = null;
    }

    Rect? clip;

    internal void DrawTree(SceneObject node, float alpha, bool isRoot = false)
    {
        if (!node.IsActiveInHierarchy || !isRoot && node.Canvas is { OverridesSorting: true }) return;
        if (node.Group is { } group) alpha = group.IgnoresParents ? group.Alpha : alpha * group.Alpha;
        if (alpha <= 0) return;

        var outerClip = clip;
        if (node.Mask is { } mask)
        {
            clip = mask.Limit(Camera, clip);
            List.SetClip(clip);
        }
        if (node.Graphic is { } graphic)
        {
            Alpha = alpha;
            graphic.DrawGraphic(this);
        }
        var transform = node.Transform;
        for (int i = 0; i < transform.ChildCount; i++) DrawTree(transform[i].Object, alpha);
        if (clip == outerClip) return;
        clip = outerClip;
        List.SetClip(clip);
    }
}
