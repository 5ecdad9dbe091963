namespace Vell.Engine;

/// <summary>
/// A layout that arranges its children in a line, to the right or downwards. It sets their sizes only along the axes that it controls. Free
/// space goes to flexible children, or to all if the group expands them.
/// </summary>
public sealed class LineLayout : LayoutGroup
{
    bool isVertical, controlsWidth = true, controlsHeight = true, expandsWidth, isReversed;
    float spacing;

    [Authored] public bool IsVertical { get => isVertical; set => Set(ref isVertical, value); }
    [Authored] public float Spacing { get => spacing; set => Set(ref spacing, value); }
    [Authored] public bool ControlsWidth { get => controlsWidth; set => Set(ref controlsWidth, value); }
    [Authored] public bool ControlsHeight { get => controlsHeight; set => Set(ref controlsHeight, value); }
    [Authored] public bool ExpandsWidth { get => expandsWidth; set => Set(ref expandsWidth, value); }
    [Authored] public bool IsReversed { get => isReversed; set => Set(ref isReversed, value); }

    protected override void MeasureChildren(int axis)
    {
        float padding = PaddingAlong(axis), min = padding, preferred = padding, flexible = 0;
        bool along = IsAlong(axis);
        foreach (var child in Children)
        {
            var size = ChildSize(child, axis);
            if (along)
            {
                min += size.Min + spacing;
                preferred += size.Preferred + spacing;
                flexible += size.Flexible;
            }
            else
            {
                min = Math.Max(min, size.Min + padding);
                preferred = Math.Max(preferred, size.Preferred + padding);
                flexible = Math.Max(flexible, size.Flexible);
            }
        }
        if (along && Children.Count > 0) (min, preferred) = (min - spacing, preferred - spacing);
        SetLayoutSize(axis, min, preferred, flexible);
    }

    protected override void PlaceChildren(int axis)
    {
        if (IsAlong(axis)) PlaceAlong(axis);
        else PlaceAcross(axis);
    }

    void PlaceAlong(int axis)
    {
        float available = SizeAlong(axis);
        var total = GetLayoutSize(axis);
        float freeSpace = available - total.Preferred;
        float share = freeSpace > 0 && total.Flexible > 0 ? freeSpace / total.Flexible : 0;
        // If there isn't enough space, all children shrink in the same proportion, from their preferred size (1) towards their least (0).
        float growth = total.Preferred > total.Min ? Math.Clamp((available - total.Min) / (total.Preferred - total.Min), 0, 1) : 1;
        // Flexible children fill the whole space, and so do children that don't fit. Otherwise, the line is aligned within the free space.
        float offset = StartOffset(axis, (share > 0 || freeSpace < 0 ? available : total.Preferred) - PaddingAlong(axis));
        for (int i = 0; i < Children.Count; i++)
        {
            var child = Children[isReversed ? Children.Count - 1 - i : i];
            var size = ChildSize(child, axis);
            float length = size.Min + (size.Preferred - size.Min) * growth + size.Flexible * share;
            if (Controls(axis)) PlaceChild(child, axis, offset, length);
            else PlaceChild(child, axis, offset + (length - OwnSize(child, axis)) / 2, size: -1);
            offset += length + spacing;
        }
    }

    void PlaceAcross(int axis)
    {
        float innerSize = SizeAlong(axis) - PaddingAlong(axis);
        foreach (var child in Children)
        {
            var size = ChildSize(child, axis);
            float length = Math.Clamp(innerSize, size.Min, Math.Max(size.Min, size.Flexible > 0 ? innerSize : size.Preferred));
            if (Controls(axis)) PlaceChild(child, axis, StartOffset(axis, length), length);
            else PlaceChild(child, axis, StartOffset(axis, OwnSize(child, axis)), size: -1);
        }
    }

    LayoutSize ChildSize(UIRect child, int axis)
    {
        float ownSize = OwnSize(child, axis);
        var size = Controls(axis) ? SizeOf(child, axis) : new(ownSize, ownSize, 0);
        return axis == 0 && expandsWidth ? size with { Flexible = Math.Max(size.Flexible, 1) } : size;
    }

    bool IsAlong(int axis) => axis == (isVertical ? 1 : 0);
    bool Controls(int axis) => axis == 0 ? controlsWidth : controlsHeight;
    static float OwnSize(UIRect child, int axis) => axis == 0 ? child.SizeDelta.X : child.SizeDelta.Y;
}
