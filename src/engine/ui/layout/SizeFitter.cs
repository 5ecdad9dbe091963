namespace Vell.Engine;

/// <summary>A component that gives its object the preferred size of its content, along the chosen axes.</summary>
public sealed class SizeFitter : Component, ILayoutController
{
    [Authored] public bool FitsWidth;
    [Authored] public bool FitsHeight;

    void ILayoutController.Place(int axis)
    {
        if (!(axis == 0 ? FitsWidth : FitsHeight)) return;
        var rect = Object.GetOrCreateRect();
        float preferred = LayoutGroup.SizeOf(rect, axis).Preferred;
        // SizeDelta is added to the part of the parent between the anchors.
        var anchoredSize = rect.Parent is UIRect parent ? parent.Rect.Size * (rect.AnchorMax - rect.AnchorMin) : Vector2.Zero;
        rect.SizeDelta = axis == 0 ? new(preferred - anchoredSize.X, rect.SizeDelta.Y) : new(rect.SizeDelta.X, preferred - anchoredSize.Y);
    }

    protected override void Activated() => World.Layouts.MarkChanged(Object);
}
