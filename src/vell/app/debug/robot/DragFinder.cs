using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.App.Debug;

/// <summary>Looks for a way to drag a tile so that others of its kind meet it. A drag changes places with every tile on its way.</summary>
sealed class DragFinder(GridBehaviour grid)
{
    const int LongestDrag = 4;

    static readonly (int X, int Y)[] steps = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    readonly TileID?[,] kinds = new TileID?[grid.Width, grid.Height];
    readonly List<GridCoordinate> path = [], best = [];
    float bestWorth;

    /// <summary>The cells that the finger passes; empty: there is nothing to be had.</summary>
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

    void Try(GridCoordinate at)
    {
        path.Add(at);
        if (path.Count > 1 && Longest(at) is >= 3 and var length && length - path.Count * .4f + 3 is var worth && worth > bestWorth)
        {
            bestWorth = worth;
            best.Clear();
            best.AddRange(path);
        }
        if (path.Count <= LongestDrag)
            foreach (var (x, y) in steps)
            {
                var next = new GridCoordinate(at.x + x, at.y + y);
                if (KindAt(next) == null || path.Contains(next)) continue;
                Swap(at, next);
                Try(next);
                Swap(at, next);
            }
        path.RemoveAt(path.Count - 1);
    }

    int Longest(GridCoordinate at) => 1 + Math.Max(Count(at, 1, 0) + Count(at, -1, 0), Count(at, 0, 1) + Count(at, 0, -1));

    int Count(GridCoordinate at, int x, int y)
    {
        int count = 0;
        while (KindAt(new(at.x + (count + 1) * x, at.y + (count + 1) * y)) is { } kind && kind == kinds[at.x, at.y]) count++;
        return count;
    }

    TileID? KindAt(GridCoordinate at) =>
        at.x >= 0 && at.y >= 0 && at.x < kinds.GetLength(0) && at.y < kinds.GetLength(1) ? kinds[at.x, at.y] : null;

    void Swap(GridCoordinate a, GridCoordinate b) => (kinds[a.x, a.y], kinds[b.x, b.y]) = (kinds[b.x, b.y], kinds[a.x, a.y]);
}
