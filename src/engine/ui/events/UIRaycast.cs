namespace Vell.Engine;

/// <summary>
/// A search for what lies under a pixel, from the topmost camera down: first the graphics of its canvases, then the touchable areas of the
/// world.
/// </summary>
static class UIRaycast
{
    /// <summary>A buffer that is reused. Each thread has its own, because worlds can run on different threads.</summary>
    [ThreadStatic] static List<Canvas>? canvases;

    public static void All(World world, Vector2 pixel, List<RaycastHit> hits)
    {
        CollectAll(world, pixel, hits);
        canvases?.Clear();
    }

    static void CollectAll(World world, Vector2 pixel, List<RaycastHit> hits)
    {
        var cameras = world.Renderers.Cameras;
        for (int i = cameras.Count - 1; i >= 0; i--)
        {
            var camera = cameras[i];
            if (camera.Target != null || !Sees(camera, pixel, world.Screen)) continue;
            var visibleCanvases = canvases ??= [];
            visibleCanvases.Clear();
            world.Renderers.CollectCanvases(camera, visibleCanvases);
            for (int c = visibleCanvases.Count - 1; c >= 0; c--)
            {
                Collect(visibleCanvases[c].Object, camera, pixel, hits, isRoot: true);
                if (visibleCanvases[c].StopsTouches) return;
            }
            if (camera.Object.Get<AreaRaycaster>() is { IsActiveAndEnabled: true } areas) areas.Collect(camera, pixel, hits);
        }
    }

    static bool Sees(Camera camera, Vector2 pixel, ScreenInfo screen) =>
        camera.Viewport.Contains(pixel / new Vector2(screen.Width, screen.Height));

    /// <summary>
    /// Searches in reverse drawing order: the last child before its siblings, children before their parent. Leaves out canvases that are
    /// sorted on their own, and children outside a scroll view's visible area.
    /// </summary>
    static void Collect(SceneObject node, Camera camera, Vector2 pixel, List<RaycastHit> hits, bool isRoot = false)
    {
        if (!node.IsActiveInHierarchy || !isRoot && node.Canvas is { OverridesSorting: true }) return;
        if (node.Mask is { } mask && !mask.Contains(camera, pixel)) return;
        var window = node.Scroll?.Window;
        for (int i = node.Transform.ChildCount - 1; i >= 0; i--)
            if (window is not { } visibleArea || ScrollView.IsInside(visibleArea, node.Transform[i])) Collect(node.Transform[i].Object, camera, pixel, hits);
        if (node.Graphic is not { RaycastTarget: true, IsDestroyed: false } graphic || !ReceivesTouches(node)) return;
        if (HitTest(graphic, camera, pixel) is not { } point) return;
        hits.Add(new(node, point, camera, Vector3.Distance(point, camera.Transform.Position)));
    }

    static Vector3? HitTest(Graphic graphic, Camera camera, Vector2 pixel)
    {
        var transform = graphic.Transform;
        if (camera.ScreenRay(pixel).IntersectPlane(transform.Position, transform.Forward) is not { } point) return null;
        var local = transform.ToLocal(point);
        return graphic.Rect.Rect.Contains(new(local.X, local.Y)) && graphic.IsHit(new(local.X, local.Y)) ? point : null;
    }

    static bool ReceivesTouches(SceneObject node)
    {
        for (var ancestor = node; ancestor != null; ancestor = ancestor.Transform.Parent?.Object)
        {
            if (ancestor.Group is not { } group) continue;
            if (!group.BlocksRaycasts) return false;
            if (group.IgnoresParents) return true;
        }
        return true;
    }
}
