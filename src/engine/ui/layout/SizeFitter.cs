namespace Vell.Engine;

/// <summary>Gives its object the size that the content asks for, along the chosen axes.</summary>
public sealed class SizeFitter : Component, ILayoutController
{
    [Authored] public bool FitsWidth;
    [Authored] public bool FitsHeight;

    void ILayoutController.Place(int axis)
    {
        if (!(axis == 0 ? FitsWidth : FitsHeight)) return;
        var rect = Object.GetOrCreateRect();
        float wish = LayoutGroup.SizeOf(rect, axis).Preferred;
        var parent = rect.Parent is UIRect above ? above.Rect.Size * (rect.AnchorMax - rect.AnchorMin) : Vector2.Zero;
        rect.SizeDelta = axis == 0 ? new(wish - parent.X, rect.SizeDelta.Y) : new(rect.SizeDelta.X, wish - parent.Y);
    }

    protected override void Activated() => World.Layouts.Mark(Object);
}
