namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>The direction in which tiles fall.</summary>
public enum CascadeDirection { Left = 0, Right = 1, Up = 2, Down = 3 }

/// <param name="GridCoord">The cell that the tile comes from, or the start position of a new tile next to the board.</param>
/// <param name="Spawn">Whether a new tile has to be created.</param>
/// <param name="Valid">Whether there is anywhere to take a tile from. The cell may still be empty.</param>
public readonly record struct CascadeInfo(GridCoordinate GridCoord, bool Spawn, bool Valid);

public interface IGridCascadeLogic
{
    CascadeInfo GetNextCascade(Cell cell, GridBehaviour gridBehaviour);
}

/// <summary>
/// Refills a cell from the one behind it, seen in the falling direction. If that one is a hole or its tile can't fall, a tile comes in
/// diagonally. If it is empty, the cell waits, because the one behind will soon get a tile itself.
/// </summary>
public sealed class GridCascadeLogic(CascadeDirection cascadeDirection) : IGridCascadeLogic
{
    CascadeDirection cascadeDirection = cascadeDirection;

    // The side that is tried first. It alternates with each call, so that both sides provide the same number of tiles.
    int cascadeVariation = -1;

    public void ChangeDirection(CascadeDirection direction) => cascadeDirection = direction;

    public CascadeInfo GetNextCascade(Cell cell, GridBehaviour gridBehaviour)
    {
        int variation = cascadeVariation;
        cascadeVariation = -cascadeVariation;
        var (behindOffset, sideOffset) = cascadeDirection switch
        {
            CascadeDirection.Left => (new GridCoordinate(1, 0), new GridCoordinate(0, variation)),
            CascadeDirection.Right => (new(-1, 0), new(0, variation)),
            CascadeDirection.Up => (new(0, -1), new(variation, 0)),
            CascadeDirection.Down => (new(0, 1), new(variation, 0)),
            _ => default,
        };
        if (behindOffset == GridCoordinate.zero) return default;

        var source = cell.CellCoordinate + behindOffset;
        if (!gridBehaviour.GetExtents().ContainsPoint(source)) return new(source, Spawn: true, Valid: true);
        if (IsCandidate(source)) return new(source, Spawn: false, Valid: true);
        if (IsCandidate(source + sideOffset)) return new(source + sideOffset, Spawn: false, Valid: true);
        if (IsCandidate(source - sideOffset)) return new(source - sideOffset, Spawn: false, Valid: true);
        return default;

        bool IsCandidate(GridCoordinate coordinate) => gridBehaviour.GetCell(coordinate) is { CascadeCandidate: true };
    }
}
