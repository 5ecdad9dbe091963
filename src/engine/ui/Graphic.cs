namespace Vell.Engine;

/// <summary>Something that a canvas draws: at most one on an object.</summary>
public abstract class Graphic : Component, ILayoutElement
{
    [Authored] public Color Color = Color.White;
    [Authored] public Material Material = Material.Default;

    /// <summary>Whether touches meet it; what lies behind it gets none then.</summary>
    [Authored] public bool RaycastTarget = true;

    public UIRect Rect => Object.GetOrCreateRect();

    /// <summary>The canvas that draws it; null while there is none.</summary>
    public Canvas? Canvas => Object.GetInParents<Canvas>();

    /// <summary>Nothing of it shows, because it was scrolled out of the masks above it.</summary>
    public bool IsCulled => Canvas?.RenderCamera is { } camera && RectMask.Hides(Rect, camera);

    /// <summary>The size that layouts give it when nothing else speaks; 0: it has no wish.</summary>
    public virtual Vector2 PreferredSize => Vector2.Zero;

    public virtual LayoutSize GetLayoutSize(int axis) =>
        PreferredSize is var size && (axis == 0 ? size.X : size.Y) is > 0 and var wish ? new(-1, wish, -1) : LayoutSize.None;

    /// <summary>Whether a touch inside of the rectangle counts; for graphics with holes.</summary>
    protected internal virtual bool IsHit(Vector2 localPoint) => true;

    protected internal abstract void DrawGraphic(GraphicContext context);

    protected override void Activated()
    {
        Object.Graphic = this;
        MarkLayoutChanged();
    }

    protected override void Deactivated()
    {
        if (Object.Graphic == this) Object.Graphic = null;
        MarkLayoutChanged();
    }

    /// <summary>Has layouts above measure again, at the end of this frame.</summary>
    protected void MarkLayoutChanged()
    {
        if (Object is { Scene: not null }) World.Layouts.Mark(Object);
    }

    /// <summary>The vertex colour for this frame: own colour and groups above.</summary>
    protected uint PackedColor(GraphicContext context) => DrawList.Pack(Color * context.Tint);
}
