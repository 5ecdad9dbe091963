namespace Vell.Game.Menu;

/// <summary>
/// Brings the picture or text beside it nearer to the camera, in front of figures that stand between: place and size on the screen stay.
/// </summary>
[CallbackOrder(Late = 420)]
public sealed class ArtDepthOffsetMeshEffect : Component
{
    const float Least = .0001f;

    /// <summary>In world units; below zero it goes farther away.</summary>
    [Authored] public float Distance;

    /// <summary>Null: that of the canvas around it.</summary>
    public int? SortingOrder;

    Canvas canvas = null!;

    protected override void Created() => canvas = Object.Get<Canvas>() ?? Object.Add<Canvas>();

    protected override void LateFrame()
    {
        var root = canvas.Root;
        (canvas.SortingLayer, canvas.SortingOrder) = (root.SortingLayer, SortingOrder ?? root.SortingOrder);
        canvas.DepthOffset = Distance;
        canvas.OverridesSorting = MathF.Abs(Distance) >= Least;
    }
}
