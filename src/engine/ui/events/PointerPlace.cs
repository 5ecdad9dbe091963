namespace Vell.Engine;

/// <summary>Where pointers are in a rectangle's own units.</summary>
public static class PointerPlace
{
    /// <summary>Through the camera that the press came through; null: the pointer does not meet the rectangle's plane.</summary>
    public static Vector2? LocalPoint(this UIRect rect, PointerEvent pointer) =>
        (pointer.PressCamera ?? pointer.Current?.Camera).IfAlive() is { } camera ? rect.LocalPoint(pointer.Position, camera) : null;

    /// <summary>The point of the rectangle's plane under a pixel of the screen; null: the camera does not see it there.</summary>
    public static Vector2? LocalPoint(this UIRect rect, Vector2 pixel, Camera camera)
    {
        if (camera.ScreenRay(pixel).IntersectPlane(rect.Position, rect.Forward) is not { } point) return null;
        var local = rect.ToLocal(point);
        return new(local.X, local.Y);
    }
}
