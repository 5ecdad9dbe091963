using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

// Not used by the game: all types in this file.

/// <summary>
/// Wilder rules for matches than those of the battle: three tiles in a line clear the whole line, four clear all tiles of their kind, five clear
/// the board.
/// </summary>
public abstract class RumpusMatch : IMatchLogic
{
    static readonly AlwaysMatch alwaysMatch = new();

    /// <summary>The step from a cell to the next one in the line.</summary>
    readonly GridCoordinate step;

    private protected RumpusMatch(GridCoordinate step) => this.step = step;

    public CellMatchInformation CheckMatch(Cell cell, Grid grid, ITileMatchComparison tileMatchComparison)
    {
        if (cell.CellTile is not { } firstTile) return CellMatchInformation.None;
        int length = 0;
        while (grid.GetCell(cell.CellCoordinate + step * length) is { } next
            && next.CanMatch() && tileMatchComparison.Matches(firstTile, next.CellTile!)) length++;
        if (length < 3) return CellMatchInformation.None;

        var matchedCells = new List<Cell>();
        foreach (var other in grid.GameBoard)
            if (other.CellTile is { } tile && IsCleared(length, cell, firstTile, other, tile)) matchedCells.Add(other);
        return new(HasMatch: true, firstTile, matchedCells);
    }

    bool IsCleared(int length, Cell cell, Tile firstTile, Cell other, Tile tile) => length switch
    {
        3 => IsInLine(cell.CellCoordinate, other.CellCoordinate) && alwaysMatch.Matches(firstTile, tile),
        4 => tile.TileID == firstTile.TileID,
        _ => alwaysMatch.Matches(firstTile, tile),
    };

    bool IsInLine(GridCoordinate a, GridCoordinate b) => step.x != 0 ? a.y == b.y : a.x == b.x;
}

public sealed class RumpusMatchHorizontal() : RumpusMatch(new(1, 0));

public sealed class RumpusMatchVertical() : RumpusMatch(new(0, 1));
