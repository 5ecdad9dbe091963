namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Where tiles fall to.</summary>
public enum CascadeDirection { Left = 0, Right = 1, Up = 2, Down = 3 }

/// <param name="GridCoord">The cell that the tile comes from; for a new tile the place beside the board where it starts.</param>
/// <param name="Spawn">A new tile is needed.</param>
/// <param name="Valid">There is somewhere to take a tile from.</param>
public readonly record struct CascadeInfo(GridCoordinate GridCoord, bool Spawn, bool Valid);

public interface IGridCascadeLogic
{
    CascadeInfo GetNextCascade(Cell cell, GridBehaviour gridBehaviour);
}

/// <summary>
/// Fills cells from behind. Only where the straight way is closed for good does a tile come in from the side; an empty cell on the
/// straight way will get a tile of its own soon.
/// </summary>
public sealed class GridCascadeLogic(CascadeDirection cascadeDirection) : IGridCascadeLogic
{
    CascadeDirection cascadeDirection = cascadeDirection;

    // The side that is tried first. It changes with each call, so that both sides give alike.
    int cascadeVariation = -1;

    public void ChangeDirection(CascadeDirection direction) => cascadeDirection = direction;

    public CascadeInfo GetNextCascade(Cell cell, GridBehaviour gridBehaviour)
    {
        int variation = cascadeVariation;
        cascadeVariation = -cascadeVariation;
        var (straight, side) = cascadeDirection switch
        {
            CascadeDirection.Left => (new GridCoordinate(1, 0), new GridCoordinate(0, variation)),
            CascadeDirection.Right => (new(-1, 0), new(0, variation)),
            CascadeDirection.Up => (new(0, -1), new(variation, 0)),
            CascadeDirection.Down => (new(0, 1), new(variation, 0)),
            _ => default,
        };
        if (straight == GridCoordinate.zero) return default;

        var source = cell.CellCoordinate + straight;
        if (!gridBehaviour.GetExtents().ContainsPoint(source)) return new(source, Spawn: true, Valid: true);
        if (IsCandidate(source)) return new(source, false, true);
        if (IsCandidate(source + side)) return new(source + side, false, true);
        if (IsCandidate(source - side)) return new(source - side, false, true);
        return default;

        bool IsCandidate(GridCoordinate at) => gridBehaviour.GetCell(at) is { CascadeCandidate: true };
    }
}
