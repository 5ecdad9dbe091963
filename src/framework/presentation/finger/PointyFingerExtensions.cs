using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>
/// Creates fingers that point at the centres of objects on the screen. Unless a layer is given, they are directly in front of these objects. It is
/// the layer of a <see cref="CameraDepthSorterCanvas"/>, which is also the sorting order of the canvas.
/// </summary>
public static class PointyFingerExtensions
{
    /// <summary>Places the finger directly in front of the screen that contains the rectangle, so that screens which open later cover both.</summary>
    public static PointyFinger Create(this PointyFinger.Factory factory, Camera fromCamera, UIRect forRectangle, int? layer = null)
    {
        var screen = forRectangle.Object.GetInParents<Canvas>(includeInactive: true)?.Root;
        var finger = factory.Create(fromCamera, [forRectangle], layer ?? screen?.SortingOrder + 1);
        if (screen != null) finger.Get<Canvas>()!.SortingLayer = screen.SortingLayer;
        return finger;
    }

    /// <summary>Drags repeatedly from the first point to the last.</summary>
    public static PointyFinger Create(this PointyFinger.Factory factory, Camera fromCamera, IReadOnlyList<UIRect> points, int? layer = null)
    {
        layer ??= points[0].Object.GetInParents<CameraDepthSorterCanvas>()?.Layer + 1;
        return factory.Create(new PointyFinger.Config(fromCamera, FindCoordinates(), Loop: true, layer) { RecalculateCoordinates = FindCoordinates });

        Vector3[] FindCoordinates() => [.. points.Select(point => fromCamera.WorldToScreen(point.ToWorld(new(point.Rect.Center, 0))) with { Z = 0 })];
    }

    public static PointyFinger Create(
        this PointyFinger.Factory factory, Vector3[] screenCoordinates, Camera fromCamera, bool loop, int? layer) =>
        factory.Create(new PointyFinger.Config(fromCamera, screenCoordinates, loop, layer));
}
