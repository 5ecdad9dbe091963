namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Finds equal tiles in all cells of a pattern whose lower left corner is the given cell.</summary>
public sealed class CellMatchGrid(GridCellPattern pattern) : IMatchLogic
{
    public CellMatchInformation CheckMatch(Cell cell, Grid grid, ITileMatchComparison tileMatchComparison)
    {
        Tile? firstTile = null;
        var matchingCells = new List<Cell>();
        for (int i = 0; i < pattern.data.Width; i++)
            for (int j = 0; j < pattern.data.Height; j++)
            {
                if (pattern.data[i, j] != GridCellType.valid) continue;
                var patternCell = grid.GetCell(cell.CellCoordinate + new GridCoordinate(i, j));
                if (patternCell?.CellTile is not { } tile) return CellMatchInformation.None;
                firstTile ??= tile;
                if (!tileMatchComparison.Matches(firstTile, tile)) return CellMatchInformation.None;
                matchingCells.Add(patternCell);
            }
        return new(true, firstTile, matchingCells);
    }
}
