using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.App.Debug;

/// <summary>Finds a drag that brings a tile to others of its kind. A dragged tile changes places with every tile on its way.</summary>
sealed class DragFinder(GridBehaviour grid)
{
    const int LongestDrag = 4;

    static readonly (int X, int Y)[] steps = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    readonly TileID?[,] kinds = new TileID?[grid.Width, grid.Height];
    readonly List<GridCoordinate> path = [], best = [];
    float bestWorth;

    /// <summary>Returns the cells that the finger passes. Empty if no drag makes a match.</summary>
    public IReadOnlyList<GridCoordinate> FindDrag()
    {
        for (int x = 0; x < grid.Width; x++)
            for (int y = 0; y < grid.Height; y++)
                kinds[x, y] = grid.GetCell(x, y) is { } cell && cell.CanUserMove() ? cell.CellTile!.TileID : null;
        (bestWorth, path.Capacity) = (0, LongestDrag + 1);
        best.Clear();
        for (int x = 0; x < grid.Width; x++)
            for (int y = 0; y < grid.Height; y++)
                if (kinds[x, y] != null) Try(new(x, y));
        return best;
    }

    void Try(GridCoordinate cell)
    {
        path.Add(cell);
        if (path.Count > 1 && Longest(cell) is >= 3 and var length && length - path.Count * .4f + 3 is var worth && worth > bestWorth)
        {
            bestWorth = worth;
            best.Clear();
            best.AddRange(path);
        }
        if (path.Count <= LongestDrag)
            foreach (var (x, y) in steps)
            {
                var next = new GridCoordinate(cell.x + x, cell.y + y);
                if (KindAt(next) == null || path.Contains(next)) continue;
                Swap(cell, next);
                Try(next);
                Swap(cell, next);
            }
        path.RemoveAt(path.Count - 1);
    }

    int Longest(GridCoordinate cell) => 1 + Math.Max(Count(cell, 1, 0) + Count(cell, -1, 0), Count(cell, 0, 1) + Count(cell, 0, -1));

    int Count(GridCoordinate cell, int x, int y)
    {
        int count = 0;
        while (KindAt(new(cell.x + (count + 1) * x, cell.y + (count + 1) * y)) is { } kind && kind == kinds[cell.x, cell.y]) count++;
        return count;
    }

    TileID? KindAt(GridCoordinate cell) =>
        cell.x >= 0 && cell.y >= 0 && cell.x < kinds.GetLength(0) && cell.y < kinds.GetLength(1) ? kinds[cell.x, cell.y] : null;

    void Swap(GridCoordinate a, GridCoordinate b) => (kinds[a.x, a.y], kinds[b.x, b.y]) = (kinds[b.x, b.y], kinds[a.x, a.y]);
}
