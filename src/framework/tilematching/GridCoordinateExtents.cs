namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>A rectangle of cells.</summary>
public record struct GridCoordinateExtents(GridCoordinate Position, GridCoordinate Size)
{
    static readonly GridCoordinate one = new(1, 1);

    /// <summary>The lower left cell; setting it keeps the upper right one.</summary>
    public GridCoordinate Minimum
    {
        readonly get => Position;
        set
        {
            var maximum = Maximum;
            Position = GridCoordinate.Min(maximum, value);
            Size = maximum - Position + one;
        }
    }

    /// <summary>The upper right cell; setting it keeps the lower left one.</summary>
    public GridCoordinate Maximum
    {
        readonly get => Position + GridCoordinate.Max(GridCoordinate.zero, Size - one);
        set => Size = GridCoordinate.Max(GridCoordinate.zero, value - Position) + one;
    }

    public readonly bool ContainsPoint(GridCoordinate p) => GridCoordinate.Max(p, Position) == p && GridCoordinate.Min(p, Maximum) == p;

    public readonly bool Contains(GridCoordinateExtents e) => ContainsPoint(e.Position) && ContainsPoint(e.Maximum);

    /// <summary>The smallest rectangle around both.</summary>
    public readonly GridCoordinateExtents GetEncapsulatedExtents(GridCoordinateExtents p)
    {
        var minimum = GridCoordinate.Min(Position, p.Position);
        return new(minimum, GridCoordinate.Max(Maximum, p.Maximum) - minimum + one);
    }

    /// <summary>Returns the rectangle extended by the given number of cells on each side.</summary>
    public readonly GridCoordinateExtents GetPaddedExtents(GridCoordinate padding)
    {
        var pad = GridCoordinate.Max(GridCoordinate.zero, padding);
        return new(Position - pad, Size + 2 * pad);
    }
}
