namespace Vell.Engine;

/// <summary>A layout that arranges its children in cells of one size, row by row. There are as many columns as fit, unless a number is set.</summary>
public sealed class GridLayout : LayoutGroup
{
    Vector2 cellSize = new(100), spacing;
    int columns;

    [Authored] public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }
    [Authored] public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>0 for as many as fit.</summary>
    [Authored] public int Columns { get => columns; set => Set(ref columns, value); }

    protected override void MeasureChildren(int axis)
    {
        if (axis == 0)
        {
            // Without a fixed number of columns, the grid prefers about as many columns as rows.
            int preferredColumns = columns > 0 ? columns : (int)MathF.Ceiling(MathF.Sqrt(Children.Count));
            float minWidth = Length(columns > 0 ? columns : 1, axis);
            SetLayoutSize(axis, minWidth, Length(preferredColumns, axis), flexible: 0);
            return;
        }
        float height = Length((Children.Count + ColumnCount - 1) / ColumnCount, axis);
        SetLayoutSize(axis, height, height, flexible: 0);
    }

    protected override void PlaceChildren(int axis)
    {
        int columnCount = ColumnCount, rows = (Children.Count + columnCount - 1) / columnCount;
        float start = StartOffset(axis, Length(axis == 0 ? Math.Min(columnCount, Children.Count) : rows, axis) - PaddingAlong(axis));
        for (int i = 0; i < Children.Count; i++)
            PlaceChild(Children[i], axis, start + (axis == 0 ? i % columnCount * (cellSize.X + spacing.X) : i / columnCount * (cellSize.Y + spacing.Y)),
                axis == 0 ? cellSize.X : cellSize.Y);
    }

    // The last column needs no spacing after it. The small addition makes up for rounding.
    int ColumnCount => columns > 0 ? columns
        : Math.Max(1, (int)((SizeAlong(axis: 0) - PaddingAlong(axis: 0) + spacing.X + .001f) / (cellSize.X + spacing.X)));

    /// <summary>Returns the length of this many cells with spacing and padding.</summary>
    float Length(int count, int axis)
    {
        var (cell, gap) = axis == 0 ? (cellSize.X, spacing.X) : (cellSize.Y, spacing.Y);
        return PaddingAlong(axis) + Math.Max(0, count * (cell + gap) - gap);
    }
}
