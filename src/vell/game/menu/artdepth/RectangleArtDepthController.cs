namespace Vell.Game.Menu;

/// <summary>Moves pictures and texts towards the camera by the length of a rectangle's shorter side, in front of a round object that fills it.</summary>
public sealed class RectangleArtDepthController : Component
{
    [Authored] public UIRect? parentRect;
    [Authored] public List<ArtDepthOffsetMeshEffect> ToControl = [];

    protected override void Frame()
    {
        if (!parentRect.IsAlive()) return;
        var size = parentRect.Rect.Size;
        var corner = parentRect.ToWorld(Vector3.Zero);
        float distance = Math.Min(Vector3.Distance(corner, parentRect.ToWorld(new(size.X, 0, 0))), Vector3.Distance(corner, parentRect.ToWorld(new(0, size.Y, 0))));
        foreach (var effect in ToControl) effect.Distance = distance;
    }
}
