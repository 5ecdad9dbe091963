namespace Vell.Game.Menu;

/// <summary>
/// Draws the picture or text on this object nearer to the camera, in front of figures, without changing its place or size on the screen.
/// It runs after <see cref="ManagerArtDepthController"/>, which sets the distance.
/// </summary>
[CallbackOrder(Late = 420)]
public sealed class ArtDepthOffsetMeshEffect : Component
{
    const float MinDistance = .0001f;

    /// <summary>In world units. Negative values move it away from the camera.</summary>
    [Authored] public float Distance;

    /// <summary>Null to use the order of the canvas around it.</summary>
    public int? SortingOrder;

    Canvas canvas = null!;

    protected override void Created() => canvas = Object.Get<Canvas>() ?? Object.Add<Canvas>();

    protected override void LateFrame()
    {
        var root = canvas.Root;
        (canvas.SortingLayer, canvas.SortingOrder) = (root.SortingLayer, SortingOrder ?? root.SortingOrder);
        canvas.DepthOffset = Distance;
        canvas.OverridesSorting = MathF.Abs(Distance) >= MinDistance;
    }
}
