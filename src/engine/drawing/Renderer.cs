namespace Vell.Engine;

/// <summary>
/// Something in the world that cameras draw. Sorted by sorting layer, order, distance (farthest first) and activation (oldest first).
/// </summary>
public abstract class Renderer : Component
{
    [Authored] public int SortingLayer;
    [Authored] public int SortingOrder;
    [Authored] public Color Color = Color.White;
    [Authored] public Material Material = Material.Default;

    /// <summary>A number that grows with each activated renderer.</summary>
    internal int Sequence;

    /// <summary>Raised when a camera is about to draw the renderer. Changes to its look are still visible in this frame.</summary>
    public event Action? OnWillDraw;

    /// <summary>The bounding box in world coordinates, given by its lower left and upper right corner.</summary>
    public virtual (Vector3 Min, Vector3 Max) Bounds => (Transform.Position, Transform.Position);

    /// <summary>Adds the renderer's triangles, in world coordinates.</summary>
    protected internal abstract void Draw(DrawList list, Camera camera);

    /// <summary>The point whose distance from the camera is used for sorting.</summary>
    protected internal virtual Vector3 SortingPoint => Transform.Position;

    internal void RaiseWillDraw() => OnWillDraw?.Invoke();

    protected override void Activated() => World.Renderers.Add(this);
    protected override void Deactivated() => World.Renderers.Remove(this);
}
