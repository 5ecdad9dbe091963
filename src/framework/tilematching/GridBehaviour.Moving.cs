/*
 * Brings a tile to a destination by swapping it with its neighbour on the way, one step at a time.
 * RequestMove performs the swaps, while PlanMove runs the same loop without them and lists the
 * path, including the start.
 */
namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

// Moves tiles for the player.
public sealed partial class GridBehaviour
{
    const float SwapTime = .1f;

    public event TileMoved? OnTileMovedHandler;

    public Cell? RequestMove(Cell cell1, Cell destinationCell) => Move(cell1, destinationCell, doMoves: true, results: null) ? destinationCell : null;

    public bool PlanMove(Cell cell1, Cell destinationCell, List<Cell> results)
    {
        results.Add(cell1);
        return Move(cell1, destinationCell, doMoves: false, results);
    }

    /// <summary>Moves cell by cell, diagonally as long as both coordinates differ.</summary>
    bool Move(Cell currentCell, Cell destinationCell, bool doMoves, List<Cell>? results)
    {
        if (!Grid.CellInGrid(currentCell)) return false;
        while (currentCell.CanUserMove() && destinationCell.CanUserMove())
        {
            var distance = destinationCell.CellCoordinate - currentCell.CellCoordinate;
            // Sign limits each step to one cell per axis: from 0, 0 to 3, 1 the path is 1, 1, then
            // 2, 1, then 3, 1.
            var next = Grid.GetCell(currentCell.CellCoordinate + new GridCoordinate(Math.Sign(distance.x), Math.Sign(distance.y)));
            // Swaps already made aren't undone here, so after a null from RequestMove the tile may
            // still have moved part of the way.
            if (next == null || !next.CanUserMove()) return false;
            if (doMoves) Swap(currentCell, next);
            results?.Add(next);
            if (next == destinationCell) return true;
            currentCell = next;
        }
        return false;
    }

    void Swap(Cell cell1, Cell cell2)
    {
        // Both tiles are taken out before either is added, because a CellTile throws if it is
        // given a second tile.
        var (tile1, tile2) = (cell1.PopTile(), cell2.PopTile());
        cell1.ChangeState(CellState.recieved);
        cell2.ChangeState(CellState.recieved);
        tile1.MoveTile(cell2.Transform.Position, SwapTime, TileMoveMode.smooth);
        tile2.MoveTile(cell1.Transform.Position, SwapTime, TileMoveMode.smooth);
        World.Notify(OnTileMovedHandler, value: false, static (listener, isCascade) => listener(isCascade));
        cell1.AddTile(tile2);
        cell2.AddTile(tile1);
    }
}
