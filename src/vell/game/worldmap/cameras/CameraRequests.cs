using Kestra.Vantrel.CameraTools;

namespace Vell.Game.WorldMap;

/// <summary>Helpers for the map's cameras, which measure a rectangle and ask a camera to show it.</summary>
static class CameraRequests
{
    /// <summary>Returns the area that a camera must frame to show the rectangle, or an area without size at the world's origin if there is no rectangle.</summary>
    public static CameraTargetInfo Measure(UIRect? rect, bool isAdditive = false)
    {
        if (rect == null) return new(Vector3.Zero, Vector3.Zero, CaptureAspect: 1, CaptureDiagonal: 0, isAdditive);
        var area = rect.Rect;
        var (low, high) = (rect.ToWorld(new(area.Min, 0)), rect.ToWorld(new(area.Max, 0)));
        return new((low + high) / 2, rect.EulerAngles, area.Width / area.Height, Vector3.Distance(low, high), isAdditive);
    }

    /// <param name="offsetLayer">If negative, controls the camera itself instead of a layer on top of it.</param>
    public static CameraOverrideHandle? Request(
        ICameraHandlerSource source, int offsetLayer, float priority, ICameraConfig config, ICameraTargetInfoSource target)
    {
        if (source.CameraHandler is not { } camera) return null;
        var handle = offsetLayer < 0 ? camera.RequestOverride() : camera.RequestOffsetOverride(offsetLayer);
        (handle.Priority, handle.Config, handle.Target) = (priority, config, target);
        return handle;
    }
}
