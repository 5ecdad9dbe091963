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
        var rect = Object.MakeRect().Rect;
        var a = ToView(camera, new(rect.X - Padding.X, rect.Y - Padding.W));
        var b = ToView(camera, new(rect.Right + Padding.Z, rect.Top + Padding.Y));
        var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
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

    Vector2 ToView(Camera camera, Vector2 local)
    {
        var seen = Vector3.Transform(Transform.ToWorld(new(local, 0)), camera.View);
        var size = camera.SizeAt(seen.Z);
        return new(seen.X / size.X + .5f, seen.Y / size.Y + .5f);
    }
}
