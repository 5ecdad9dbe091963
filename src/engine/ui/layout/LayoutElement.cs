namespace Vell.Engine;

/// <summary>Sizes for layouts that an author or the game sets. Negative values mean no preference.</summary>
public sealed class LayoutElement : Component, ILayoutElement
{
    float minWidth = -1, minHeight = -1, preferredWidth = -1, preferredHeight = -1, flexibleWidth = -1, flexibleHeight = -1;
    bool ignoresLayout;

    [Authored] public float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    [Authored] public float MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    [Authored] public float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    [Authored] public float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }
    [Authored] public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    [Authored] public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    /// <summary>Whether layout groups skip this object.</summary>
    [Authored] public bool IgnoresLayout { get => ignoresLayout; set => Set(ref ignoresLayout, value); }

    /// <summary>Higher than that of graphics and layouts, so that these sizes replace theirs.</summary>
    public int LayoutPriority => 1;

    public LayoutSize GetLayoutSize(int axis) =>
        axis == 0 ? new(minWidth, preferredWidth, flexibleWidth) : new(minHeight, preferredHeight, flexibleHeight);

    protected override void Activated() => World.Layouts.MarkChanged(Object);
    protected override void Deactivated() => World.Layouts.MarkChanged(Object);

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActiveAndEnabled) World.Layouts.MarkChanged(Object);
    }
}
