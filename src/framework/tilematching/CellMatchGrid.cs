namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>
/// Finds equal tiles in all cells of a pattern whose lower left corner is the given cell. Unlike <see cref="CellMatchLine"/>, it also accepts tiles
/// that can't be matched at the moment. Not used by the game.
/// </summary>
public sealed class CellMatchGrid(GridCellPattern pattern) : IMatchLogic
{
    public CellMatchInformation CheckMatch(Cell cell, Grid grid, ITileMatchComparison tileMatchComparison)
    {
        Tile? firstTile = null;
        var matchingCells = new List<Cell>();
        for (int x = 0; x < pattern.data.Width; x++)
            for (int y = 0; y < pattern.data.Height; y++)
            {
                if (pattern.data[x, y] != GridCellType.valid) continue;
                var patternCell = grid.GetCell(cell.CellCoordinate + new GridCoordinate(x, y));
                if (patternCell?.CellTile is not { } tile) return CellMatchInformation.None;
                firstTile ??= tile;
                if (!tileMatchComparison.Matches(firstTile, tile)) return CellMatchInformation.None;
                matchingCells.Add(patternCell);
            }
        return new(HasMatch: true, firstTile, matchingCells);
    }
}
