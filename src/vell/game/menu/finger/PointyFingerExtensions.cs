/*
 * Overloads that lead from screen rectangles to a PointyFinger.Config: one rectangle becomes a
 * list of one, a list becomes screen points, and the points go into the config.
 */
namespace Kestra.Vantrel;

/// <summary>Fingers that point at things on the screen.</summary>
public static class PointyFingerExtensions
{
    public static PointyFinger Create(this PointyFinger.Factory factory, Camera fromCamera, UIRect forRectangle, int? layer = null) =>
        factory.Create(fromCamera, [forRectangle], layer);

    /// <summary>Drags from the first to the last, again and again.</summary>
    public static PointyFinger Create(this PointyFinger.Factory factory, Camera fromCamera, IReadOnlyList<UIRect> points, int? layer = null)
    {
        // Positions are read once, here, so rectangles that move later don't change the path. Z is
        // zeroed to leave flat points.
        Vector3[] coordinates = [.. points.Select(point => fromCamera.WorldToScreen(point.Position) with { Z = 0 })];
        return factory.Create(coordinates, fromCamera, loop: true, layer);
    }

    public static PointyFinger Create(
        this PointyFinger.Factory factory, Vector3[] screenCoordinates, Camera fromCamera, bool loop, int? layer) =>
        factory.Create(new PointyFinger.Config(fromCamera, screenCoordinates, loop, layer));
}
