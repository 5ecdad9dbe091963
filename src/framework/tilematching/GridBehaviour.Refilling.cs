namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

// Lets tiles fall into empty cells.
public sealed partial class GridBehaviour
{
    const float FlightTime = .1f;

    /// <summary>
    /// Refills empty cells. They are visited from the bottom up, so that a cell that has just given its tile away is refilled from above in the
    /// same pass, and a gap moves up the whole column at once.
    /// </summary>
    public void UpdateGrid()
    {
        foreach (var cell in Grid.GameBoard)
        {
            if (!cell.IsEmpty() || !cell.CascadeCandidate) continue;
            var info = gridCascadeLogic.GetNextCascade(cell, this);
            if (info.Valid && TakeTile(cell, info) is { } tile) FlyInto(cell, tile);
        }
    }

    Tile? TakeTile(Cell cell, CascadeInfo info)
    {
        if (!info.Spawn) return Grid.GetCell(info.GridCoord) is { } source && !source.IsBusy() && source.HasTile() ? source.PopTile() : null;
        var tile = GenerateTile(cell.Transform, exclude: []);
        tile.Transform.Position = Grid.GetWorldPosition(info.GridCoord.x, info.GridCoord.y);
        return tile;
    }

    static void FlyInto(Cell cell, Tile tile)
    {
        cell.ChangeState(CellState.recieving);
        var flight = tile.CascadeTile(cell.Transform.Position, FlightTime);
        cell.AddTile(tile);
        flight.Always(() =>
        {
            tile.Transform.Position = cell.Transform.Position;
            cell.ChangeState(CellState.recieved);
        });
    }
}
