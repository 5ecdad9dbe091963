namespace Vell.Game.WorldMap;

/// <summary>A layer of the sky that moves more slowly than the nodes and repeats horizontally. Runs after the camera has been placed.</summary>
[CallbackOrder(Late = 500)]
public sealed class MapParallax : Component
{
    /// <summary>As a fraction of the nodes' speed.</summary>
    [Authored] internal float speed;
    [Inject] readonly IWorldMapCameraSourceProvider cameras = null!;

    float shownOffset;

    protected override void LateFrame()
    {
        float offset = cameras.NodeRawCamera.Transform.Position.X * MapPath.CanvasUnitsPerWorldUnit * speed % ScreenInfo.CanvasWidth;
        if (offset == shownOffset) return;
        shownOffset = offset;
        var rect = (UIRect)Transform;
        rect.AnchoredPosition = rect.AnchoredPosition with { X = -offset };
    }
}
