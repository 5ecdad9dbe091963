using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.App.Debug;

/// <summary>Finds a drag that brings a tile to others of its kind. A dragged tile changes places with every tile on its way.</summary>
sealed class DragFinder(GridBehaviour grid)
{
    const int MaxSteps = 4, MinMatchLength = 3;

    static readonly (int X, int Y)[] steps = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    readonly TileID?[,] kinds = new TileID?[grid.Width, grid.Height];
    readonly List<GridCoordinate> path = [], bestPath = [];
    float bestWorth;

    /// <summary>Returns the cells that the finger passes. Empty if no drag makes a match.</summary>
    public IReadOnlyList<GridCoordinate> FindDrag()
    {
        for (int x = 0; x < grid.Width; x++)
            for (int y = 0; y < grid.Height; y++)
                kinds[x, y] = grid.GetCell(x, y) is { } cell && cell.CanUserMove() ? cell.CellTile!.TileID : null;
        (bestWorth, path.Capacity) = (0, MaxSteps + 1);
        bestPath.Clear();
        for (int x = 0; x < grid.Width; x++)
            for (int y = 0; y < grid.Height; y++)
                if (kinds[x, y] != null) TryDragTo(new(x, y));
        return bestPath;
    }

    void TryDragTo(GridCoordinate cell)
    {
        path.Add(cell);
        // Prefers long matches and short drags.
        if (path.Count > 1 && GetMatchLength(cell) is >= MinMatchLength and var length && length - path.Count * .4f is var worth && worth > bestWorth)
        {
            bestWorth = worth;
            bestPath.Clear();
            bestPath.AddRange(path);
        }
        if (path.Count <= MaxSteps)
            foreach (var (x, y) in steps)
            {
                var next = new GridCoordinate(cell.x + x, cell.y + y);
                if (KindAt(next) == null || path.Contains(next)) continue;
                Swap(cell, next);
                TryDragTo(next);
                Swap(cell, next);
            }
        path.RemoveAt(path.Count - 1);
    }

    /// <summary>Returns the length of the longer row of equal tiles, horizontal or vertical, that contains the cell.</summary>
    int GetMatchLength(GridCoordinate cell) => 1 + Math.Max(CountEqualTiles(cell, 1, 0) + CountEqualTiles(cell, -1, 0), CountEqualTiles(cell, 0, 1) + CountEqualTiles(cell, 0, -1));

    int CountEqualTiles(GridCoordinate cell, int x, int y)
    {
        int count = 0;
        while (KindAt(new(cell.x + (count + 1) * x, cell.y + (count + 1) * y)) is { } kind && kind == kinds[cell.x, cell.y]) count++;
        return count;
    }

    TileID? KindAt(GridCoordinate cell) =>
        cell.x >= 0 && cell.y >= 0 && cell.x < kinds.GetLength(0) && cell.y < kinds.GetLength(1) ? kinds[cell.x, cell.y] : null;

    void Swap(GridCoordinate a, GridCoordinate b) => (kinds[a.x, a.y], kinds[b.x, b.y]) = (kinds[b.x, b.y], kinds[a.x, a.y]);
}
