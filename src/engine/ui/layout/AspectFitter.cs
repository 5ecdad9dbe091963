namespace Vell.Engine;

public enum AspectMode { WidthSetsHeight, HeightSetsWidth, FitInParent, CoverParent }

/// <summary>A component that keeps its rectangle at a fixed ratio of width to height.</summary>
public sealed class AspectFitter : Component, ILayoutController
{
    [Authored] public AspectMode Mode = AspectMode.FitInParent;

    /// <summary>The width divided by the height.</summary>
    [Authored] public float Ratio = 1;

    void ILayoutController.Place(int axis)
    {
        // Waits for the second axis, because the size depends on both.
        if (axis == 1 && Ratio > 0) Fit();
    }

    protected override void Activated() => World.Layouts.MarkChanged(Object);
    protected override void RectChanged() => World.Layouts.MarkChanged(Object);

    void Fit()
    {
        var rect = Object.GetOrCreateRect();
        var size = rect.Rect.Size;
        if (Mode == AspectMode.WidthSetsHeight) rect.SizeDelta += new Vector2(0, size.X / Ratio - size.Y);
        else if (Mode == AspectMode.HeightSetsWidth) rect.SizeDelta += new Vector2(size.Y * Ratio - size.X, 0);
        else if (rect.Parent is UIRect parent)
        {
            var available = parent.Rect.Size;
            bool byWidth = available.X / Math.Max(available.Y, 1e-3f) < Ratio == (Mode == AspectMode.FitInParent);
            // With anchors at all edges, the component is notified when the parent's size changes.
            (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
            rect.SizeDelta = (byWidth ? new(available.X, available.X / Ratio) : new Vector2(available.Y * Ratio, available.Y)) - available;
        }
    }
}
