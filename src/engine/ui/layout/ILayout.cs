namespace Vell.Engine;

/// <summary>The sizes that something wants along one axis. Negative values mean no preference. Flexible is its share of free space.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible)
{
    public static readonly LayoutSize None = new(-1, -1, -1);
}

/// <summary>
/// A component that suggests a size for its object. If there are several, the highest priority that has a preference decides, separately
/// for each value.
/// </summary>
public interface ILayoutElement
{
    /// <summary>Axis 0 is the width, 1 the height. When the height is requested, the widths have already been set.</summary>
    LayoutSize GetLayoutSize(int axis);
    int LayoutPriority => 0;
}

/// <summary>A component that measures its children. Called from the innermost object outwards, before anything is placed along an axis.</summary>
public interface ILayoutMeasurer
{
    void Measure(int axis);
}

/// <summary>A component that places its children, or itself. Called from the outermost object inwards.</summary>
public interface ILayoutController
{
    void Place(int axis);
}
