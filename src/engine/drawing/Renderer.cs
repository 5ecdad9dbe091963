namespace Vell.Engine;

/// <summary>Something in the world that cameras see. Drawn by sorting layer, order, distance (farthest first) and age.</summary>
public abstract class Renderer : Component
{
    [Authored] public int SortingLayer;
    [Authored] public int SortingOrder;
    [Authored] public Color Color = Color.White;
    [Authored] public Material Material = Material.Default;

    internal int Sequence;

    /// <summary>A camera is about to draw it; what changes in its look is still seen.</summary>
    public event Action? OnWillDraw;

    /// <summary>The box around it in world coordinates: lower left and upper right corner.</summary>
    public virtual (Vector3 Min, Vector3 Max) Bounds => (Transform.Position, Transform.Position);

    /// <summary>Adds the own triangles, in world coordinates.</summary>
    protected internal abstract void Draw(DrawList list, Camera camera);

    /// <summary>The point whose distance to the camera sorts it.</summary>
    protected internal virtual Vector3 SortingPoint => Transform.Position;

    internal void RaiseWillDraw() => OnWillDraw?.Invoke();

    protected override void Activated() => World.Renderers.Add(this);
    protected override void Deactivated() => World.Renderers.Remove(this);
}
