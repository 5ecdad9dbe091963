namespace Vell.Game.WorldMap;

/// <summary>A layer of the sky that goes by more slowly than the nodes and repeats sideways.</summary>
[CallbackOrder(Late = 500)]
public sealed class MapParallax : Component
{
    [Authored] internal float speed;
    [Inject] readonly IWorldMapCameraSourceProvider cameras = null!;

    float shownOffset;

    protected override void LateFrame()
    {
        float way = cameras.NodeRawCamera.Transform.Position.X * MapPath.CanvasUnitsPerWorldUnit * speed % ScreenInfo.CanvasWidth;
        if (way == shownOffset) return;
        shownOffset = way;
        var rect = (UIRect)Transform;
        rect.AnchoredPosition = rect.AnchoredPosition with { X = -way };
    }
}
