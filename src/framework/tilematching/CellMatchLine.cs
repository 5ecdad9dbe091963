/*
 * CheckMatch walks from the given cell to the right or upwards, as the subclass's step says, and
 * gathers the unbroken run of matchable tiles that equal the first.
 */
namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Finds three or more equal tiles in a line that begins in the given cell.</summary>
public abstract class CellMatchLine : IMatchLogic
{
    const int ShortestMatch = 3;

    readonly int stepX, stepY;

    private protected CellMatchLine(int stepX, int stepY) => (this.stepX, this.stepY) = (stepX, stepY);

    public CellMatchInformation CheckMatch(Cell cell, Grid grid, ITileMatchComparison tileMatchComparison)
    {
        var firstTile = cell.CellTile;
        if (firstTile == null) return CellMatchInformation.None;
        var (x, y) = (cell.CellCoordinate.x, cell.CellCoordinate.y);
        int length = 0;
        // At length 0 this tests the given cell itself, so it must be matchable too. Past the edge
        // GetCell returns null, which ends the run.
        while (grid.GetCell(x + length * stepX, y + length * stepY) is { } next
            && next.CanMatch() && tileMatchComparison.Matches(firstTile, next.CellTile!)) length++;
        // A row of four equal tiles matches from its first and second cells, so callers get
        // repeated cells.
        if (length < ShortestMatch) return CellMatchInformation.None;
        var matchingCells = new Cell[length];
        for (int i = 0; i < length; i++) matchingCells[i] = grid.GetCell(x + i * stepX, y + i * stepY)!;
        return new(HasMatch: true, firstTile, matchingCells);
    }
}

public sealed class CellMatchHorizontal() : CellMatchLine(stepX: 1, stepY: 0);

public sealed class CellMatchVertical() : CellMatchLine(stepX: 0, stepY: 1);
