namespace Vell.Engine;

/// <summary>The data that a graphic needs in order to draw itself. Passed from parent to child while a canvas is drawn.</summary>
public sealed class GraphicContext
{
    public DrawList List { get; private set; } = null!;
    public Camera Camera { get; private set; } = null!;

    /// <summary>The mapping of the canvas to the screen's pixels, which keeps text sharp.</summary>
    public PixelGrid Pixels { get; private set; }

    /// <summary>The combined tint of all groups above.</summary>
    public Color Tint { get; private set; }

    internal void Begin(DrawList list, Camera camera, Vector3 position)
    {
        (List, Camera) = (list, camera);
        var size = camera.SizeAt(Vector3.Dot(position - camera.Transform.Position, camera.Transform.Forward));
        var corner = camera.Transform.Position - new Vector3(size / 2, 0);
        Pixels = new(camera.PixelSize.Y / size.Y, new(corner.X, corner.Y));
        clip = null;
    }

    /// <summary>The visible area of the masks above, as fractions of the camera's view; null if there are none.</summary>
    Rect? clip;

    /// <summary>
    /// Draws an object and everything below it, except for canvases that are sorted on their own and children outside a scroll view's
    /// visible area.
    /// </summary>
    internal void DrawTree(SceneObject node, Color tint, bool isRoot = false)
    {
        if (!node.IsActiveInHierarchy || !isRoot && node.Canvas is { OverridesSorting: true }) return;
        if (node.Group is { } group) tint = group.IgnoresParents ? group.FullTint : tint * group.FullTint;
        if (node.Tint is { } ownTint) tint *= ownTint;
        if (tint.A <= 0) return;

        var outerClip = clip;
        if (node.Mask is { } mask)
        {
            clip = mask.Limit(Camera, clip);
            List.SetClip(clip);
        }
        if (node.Graphic is { } graphic)
        {
            Tint = tint;
            Draw(graphic);
        }
        var transform = node.Transform;
        var window = node.Scroll?.Window;
        for (int i = 0; i < transform.ChildCount; i++)
            if (window is not { } visibleArea || ScrollView.IsInside(visibleArea, transform[i])) DrawTree(transform[i].Object, tint);
        if (clip == outerClip) return;
        clip = outerClip;
        List.SetClip(clip);
    }

    /// <summary>Draws a graphic. If that fails, the rest of the canvas isn't affected.</summary>
    void Draw(Graphic graphic)
    {
        var end = List.GetEnd();
        try
        {
            graphic.DrawGraphic(this);
        }
        catch (Exception error)
        {
            List.RollBackTo(end);
            graphic.World.Log.Exception(error, graphic);
        }
    }
}
