namespace Vell.Engine;

/// <summary>Extension methods that convert positions of pointers to a rectangle's own units.</summary>
public static class PointerPlace
{
    /// <summary>Uses the camera through which the press was made. Returns null if the pointer doesn't hit the rectangle's plane.</summary>
    public static Vector2? LocalPoint(this UIRect rect, PointerEvent pointer) =>
        (pointer.PressCamera ?? pointer.Current?.Camera).IfAlive() is { } camera ? rect.LocalPoint(pointer.Position, camera) : null;

    /// <summary>Returns the point of the rectangle's plane under a pixel of the screen. Null if the camera doesn't see the plane there.</summary>
    public static Vector2? LocalPoint(this UIRect rect, Vector2 pixel, Camera camera)
    {
        if (camera.ScreenRay(pixel).IntersectPlane(rect.Position, rect.Forward) is not { } point) return null;
        var local = rect.ToLocal(point);
        return new(local.X, local.Y);
    }
}
