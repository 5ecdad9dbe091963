namespace Vell.Engine;

/// <summary>Shows what is below it only inside of its own upright rectangle.</summary>
public sealed class RectMask : Component
{
    /// <summary>Cuts this much less on each side, for glows and outlines: left, top, right, bottom.</summary>
    [Authored] public Vector4 Padding;

    protected override void Activated() => Object.Mask = this;
    protected override void Deactivated() => Object.Mask = null;

    /// <summary>The rectangle in fractions of the camera's picture, cut by the one around it.</summary>
    internal Rect Limit(Camera camera, Rect? outer)
    {
        var rect = Object.GetOrCreateRect().Rect;
        var seen = ToView(camera, Transform, new(rect.X - Padding.X, rect.Y - Padding.W), new(rect.Right + Padding.Z, rect.Top + Padding.Y));
        var (min, max) = (seen.Min, seen.Max);
        if (outer is { } limit) (min, max) = (Vector2.Max(min, limit.Min), Vector2.Min(max, limit.Max));
        return new(min.X, min.Y, Math.Max(0, max.X - min.X), Math.Max(0, max.Y - min.Y));
    }

    /// <summary>Whether a screen point lies inside.</summary>
    internal bool Contains(Camera camera, Vector2 pixel)
    {
        var view = camera.Viewport;
        var fraction = (pixel / new Vector2(World.Screen.Width, World.Screen.Height) - view.Min) / view.Size;
        return Limit(camera, null).Contains(fraction);
    }

    /// <summary>Whether masks above leave nothing of a rectangle to see.</summary>
    internal static bool Hides(UIRect rect, Camera camera)
    {
        Rect? left = null;
        for (var at = rect.Parent; at != null; at = at.Parent)
            if (at.Object.Mask is { } mask) left = mask.Limit(camera, left);
        if (left is not { } window) return false;
        var seen = ToView(camera, rect, rect.Rect.Min, rect.Rect.Max);
        return seen.X >= window.Right || seen.Right <= window.X || seen.Y >= window.Top || seen.Top <= window.Y;
    }

    /// <summary>What lies between two corners, in fractions of the camera's picture.</summary>
    static Rect ToView(Camera camera, Transform space, Vector2 from, Vector2 to)
    {
        var (a, b) = (ToView(camera, space, from), ToView(camera, space, to));
        var min = Vector2.Min(a, b);
        var size = Vector2.Max(a, b) - min;
        return new(min.X, min.Y, size.X, size.Y);
    }

    static Vector2 ToView(Camera camera, Transform space, Vector2 local)
    {
        var seen = Vector3.Transform(space.ToWorld(new(local, 0)), camera.View);
        var size = camera.SizeAt(seen.Z);
        return new(seen.X / size.X + .5f, seen.Y / size.Y + .5f);
    }
}
