namespace Vell.Engine;

public enum Alignment { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

/// <summary>Free space around the content of a layout.</summary>
public record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public Padding(float all) : this(all, all, all, all) { }
    public readonly float Horizontal => Left + Right;
    public readonly float Vertical => Top + Bottom;
}

/// <summary>A layout that places its active children. The size that it reports to its parent is computed from theirs.</summary>
public abstract class LayoutGroup : Component, ILayoutElement, ILayoutMeasurer, ILayoutController
{
    /// <summary>The measured sizes along both axes.</summary>
    readonly LayoutSize[] layoutSizes = [LayoutSize.None, LayoutSize.None];
    Padding padding;
    Alignment childAlignment;

    /// <summary>The children that take part in the layout, in order. Collected when the width is measured.</summary>
    protected readonly List<UIRect> Children = [];

    [Authored] public Padding Padding { get => padding; set => Set(ref padding, value); }
    [Authored] public Alignment ChildAlignment { get => childAlignment; set => Set(ref childAlignment, value); }

    public UIRect Rect => Object.GetOrCreateRect();

    public LayoutSize GetLayoutSize(int axis) => layoutSizes[axis];

    void ILayoutMeasurer.Measure(int axis)
    {
        if (axis == 0) CollectChildren();
        MeasureChildren(axis);
    }

    void ILayoutController.Place(int axis) => PlaceChildren(axis);

    protected abstract void MeasureChildren(int axis);
    protected abstract void PlaceChildren(int axis);

    protected void SetLayoutSize(int axis, float min, float preferred, float flexible) =>
        layoutSizes[axis] = new(min, Math.Max(min, preferred), flexible);

    protected float PaddingAlong(int axis) => axis == 0 ? padding.Horizontal : padding.Vertical;
    protected float SizeAlong(int axis) => axis == 0 ? Rect.Rect.Width : Rect.Rect.Height;

    /// <summary>Returns where content of a size begins, from the left or upper edge, according to the group's alignment.</summary>
    protected float StartOffset(int axis, float contentSize)
    {
        float freeSpace = SizeAlong(axis) - PaddingAlong(axis) - contentSize;
        // 0 for left or upper, 1 for the middle, 2 for right or lower: the alignments are numbered row by row.
        int alignmentIndex = axis == 0 ? (int)childAlignment % 3 : (int)childAlignment / 3;
        return (axis == 0 ? padding.Left : padding.Top) + freeSpace * alignmentIndex / 2;
    }

    /// <summary>Places a child at an offset from the left or upper edge. With a negative size, its size isn't changed.</summary>
    protected static void PlaceChild(UIRect child, int axis, float offset, float size)
    {
        var (min, max, delta, position) = (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition);
        if (axis == 0)
        {
            min.X = max.X = 0;
            if (size >= 0) delta.X = size;
            position.X = offset + delta.X * child.Pivot.X;
        }
        else
        {
            min.Y = max.Y = 1;
            if (size >= 0) delta.Y = size;
            position.Y = -offset - delta.Y * (1 - child.Pivot.Y);
        }
        (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition) = (min, max, delta, position);
    }

    /// <summary>Returns the sizes that a child wants, combined from all of its components by priority. Without a preference they are 0.</summary>
    public static LayoutSize SizeOf(UIRect child, int axis)
    {
        float min = -1, preferred = -1, flexible = -1;
        int minPriority = int.MinValue, preferredPriority = int.MinValue, flexiblePriority = int.MinValue;
        var components = child.Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || !components[i].Enabled || components[i].IsDestroyed) continue;
            var size = element.GetLayoutSize(axis);
            int priority = element.LayoutPriority;
            ApplyPreference(size.Min, priority, ref min, ref minPriority);
            ApplyPreference(size.Preferred, priority, ref preferred, ref preferredPriority);
            ApplyPreference(size.Flexible, priority, ref flexible, ref flexiblePriority);
        }
        min = Math.Max(0, min);
        return new(min, Math.Max(min, preferred), Math.Max(0, flexible));
    }

    protected override void Activated() => World.Layouts.MarkChanged(Object);
    protected override void Deactivated() => World.Layouts.MarkChanged(Object);
    protected override void RectChanged() => World.Layouts.MarkChanged(Object);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActiveAndEnabled) World.Layouts.MarkChanged(Object);
    }

    static void ApplyPreference(float value, int priority, ref float best, ref int bestPriority)
    {
        if (value < 0 || priority < bestPriority || priority == bestPriority && value <= best) return;
        (best, bestPriority) = (value, priority);
    }

    void CollectChildren()
    {
        Children.Clear();
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform[i] is UIRect child && child.Object.IsActive && !child.IsDestroyed && child.Object.Get<LayoutElement>() is not { IgnoresLayout: true })
                Children.Add(child);
    }
}
