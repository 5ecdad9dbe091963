namespace Vell.Engine;

/// <summary>A mask that clips everything below it to its own upright rectangle.</summary>
public sealed class RectMask : Component
{
    /// <summary>How far the visible area extends beyond the rectangle on each side, for glows and outlines: left, top, right, bottom.</summary>
    [Authored] public Vector4 Padding;

    protected override void Activated() => Object.Mask = this;
    protected override void Deactivated() => Object.Mask = null;

    /// <summary>Returns the visible area as fractions of the camera's view, limited by the area of an outer mask.</summary>
    internal Rect Limit(Camera camera, Rect? outer)
    {
        var rect = Object.GetOrCreateRect().Rect;
        var view = ToView(camera, Transform, new(rect.X - Padding.X, rect.Y - Padding.W), new(rect.Right + Padding.Z, rect.Top + Padding.Y));
        var (min, max) = (view.Min, view.Max);
        if (outer is { } limit) (min, max) = (Vector2.Max(min, limit.Min), Vector2.Min(max, limit.Max));
        return new(min.X, min.Y, Math.Max(0, max.X - min.X), Math.Max(0, max.Y - min.Y));
    }

    /// <summary>Whether a screen point lies inside.</summary>
    internal bool Contains(Camera camera, Vector2 pixel)
    {
        var view = camera.Viewport;
        var fraction = (pixel / new Vector2(World.Screen.Width, World.Screen.Height) - view.Min) / view.Size;
        return Limit(camera, outer: null).Contains(fraction);
    }

    /// <summary>Whether the masks above hide a rectangle completely.</summary>
    internal static bool Hides(UIRect rect, Camera camera)
    {
        Rect? visible = null;
        for (var ancestor = rect.Parent; ancestor != null; ancestor = ancestor.Parent)
            if (ancestor.Object.Mask is { } mask) visible = mask.Limit(camera, visible);
        if (visible is not { } window) return false;
        var view = ToView(camera, rect, rect.Rect.Min, rect.Rect.Max);
        return view.X >= window.Right || view.Right <= window.X || view.Y >= window.Top || view.Top <= window.Y;
    }

    /// <summary>Converts the rectangle between two corners to fractions of the camera's view.</summary>
    static Rect ToView(Camera camera, Transform space, Vector2 from, Vector2 to)
    {
        var (a, b) = (ToView(camera, space, from), ToView(camera, space, to));
        var min = Vector2.Min(a, b);
        var size = Vector2.Max(a, b) - min;
        return new(min.X, min.Y, size.X, size.Y);
    }

    static Vector2 ToView(Camera camera, Transform space, Vector2 local)
    {
        var cameraPoint = Vector3.Transform(space.ToWorld(new(local, 0)), camera.View);
        var size = camera.SizeAt(cameraPoint.Z);
        return new(cameraPoint.X / size.X + .5f, cameraPoint.Y / size.Y + .5f);
    }
}
