namespace Vell.Engine;

/// <summary>What something wants along one axis. Negative: no opinion. Flexible is its share of free space.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible)
{
    public static readonly LayoutSize None = new(-1, -1, -1);
}

/// <summary>A component with an opinion on its object's size. The highest priority that has one is heard, for each value alone.</summary>
public interface ILayoutElement
{
    /// <summary>Axis 0 is the width, 1 the height; when the height is asked for, the widths are in place.</summary>
    LayoutSize GetLayoutSize(int axis);
    int LayoutPriority => 0;
}

/// <summary>A component that measures its children, from the innermost outwards, before anything is placed along an axis.</summary>
public interface ILayoutMeasurer
{
    void Measure(int axis);
}

/// <summary>A component that places its children, or itself, from the outermost inwards.</summary>
public interface ILayoutController
{
    void Place(int axis);
}
