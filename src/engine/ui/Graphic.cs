namespace Vell.Engine;

/// <summary>Something that a canvas draws. An object can have only one.</summary>
public abstract class Graphic : Component, ILayoutElement
{
    [Authored] public Color Color = Color.White;
    [Authored] public Material Material = Material.Default;

    /// <summary>Whether it receives touches, and keeps them from what lies behind it.</summary>
    [Authored] public bool RaycastTarget = true;

    public UIRect Rect => Object.GetOrCreateRect();

    /// <summary>The canvas that draws the graphic; null if there is none.</summary>
    public Canvas? Canvas => Object.GetInParents<Canvas>();

    /// <summary>Whether nothing of the graphic is visible, because it has been scrolled out of the masks above it.</summary>
    public bool IsCulled => Canvas?.RenderCamera is { } camera && RectMask.Hides(Rect, camera);

    /// <summary>The size that layouts use unless another component sets one; 0 for no preference.</summary>
    public virtual Vector2 PreferredSize => Vector2.Zero;

    public virtual LayoutSize GetLayoutSize(int axis) =>
        PreferredSize is var size && (axis == 0 ? size.X : size.Y) is > 0 and var preferred ? LayoutSize.None with { Preferred = preferred } : LayoutSize.None;

    /// <summary>Whether a touch at a point inside the rectangle counts. Meant for graphics with holes.</summary>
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

    /// <summary>Makes the layouts above measure this object again, at the end of this frame.</summary>
    protected void MarkLayoutChanged()
    {
        // Templates, and copies that haven't been placed yet, have no scene and no layout.
        if (IsAttached && Object.Scene != null) World.Layouts.MarkChanged(Object);
    }

    /// <summary>Returns the vertex colour for this frame: the graphic's own colour with the tint of the groups above.</summary>
    protected uint PackedColor(GraphicContext context) => DrawList.Pack(Color * context.Tint);
}
