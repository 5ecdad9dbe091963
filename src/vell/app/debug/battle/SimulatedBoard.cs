using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Board;

namespace Vell.App.Debug;

/// <summary>A board without cells: matches happen only when <see cref="Match"/> is called.</summary>
public sealed class SimulatedBoard : IGridInfo, IGridAction, IGridEvents, IGridManipulation, ITileTapMessaging
{
    readonly Dictionary<VellTileData, MatchTile> tiles = [];
    readonly LensManager<Lens> locks = new();

    /// <summary>Resolved by the next match. Null if nothing waits for it.</summary>
    Deferred? boardMoved;

    public event Action? GridInitialized { add { } remove { } }
    public event MatchEventDelegate? OnMatchHandler;
    public event TileTappedDelegate? OnTileTappedHandler { add { } remove { } }
    public event TileMoved? OnTileMovedHandler { add { } remove { } }

    public bool IsLocked => locks.AnyLensesExist();
    public bool BoardIsSettled => true;
    public IGridEvents GridEvents => this;
    public IGridManipulation GridManipulation => this;
    public ITileTapMessaging TapTileMessaging => this;
    public CellDragHandler CellDragHandler { get; } = new();
    public int GridWidth => 7;
    public int GridHeight => 6;

    /// <summary>Reports a match of the given number of tiles, as if the player had moved one.</summary>
    public void Match(VellTileData kind, int count)
    {
        if (!tiles.TryGetValue(kind, out var tile))
        {
            tiles.Add(kind, tile = new() { TileID = kind.TileID });
            tile.TileTags.AddRange(kind.DefaultTileTags);
        }
        var pendingMove = boardMoved;
        // Cleared first, because the promise's callbacks may wait for the next move.
        boardMoved = null;
        pendingMove?.Resolve();
        OnMatchHandler?.Invoke(matchingCells: [], new Dictionary<TileID, IReadOnlyList<Tile>> { [kind.TileID] = [.. Enumerable.Repeat(tile, count)] });
    }

    public Lens LockGrid(GridCellPattern? lockPattern) => locks.CreateLens();
    public IPromise BoardSettled() => new Deferred().Resolve();
    public IPromise BoardMoved() => boardMoved ??= new();
    public Vector3 GetCellScreenLocation(GridCoordinate coordinate, CellScreenPositionLocation location) => default;

    // There are no tiles to change, so these methods do nothing.
    public void InstallMatcher(IMatchLogic cellMatch) { }
    public void UninstallMatcher(IMatchLogic cellMatch) { }
    public void RemoveAllTilesOType(TileID tileID) { }
    public void RemoveAllTilesWithTag(TileTags tag) { }
    public void ReplaceTile(VellTileData tileData, GridCoordinate coordinate) { }
    public void ReplaceTilesWithTag(VellTileData tileData, TileTags tag) { }
    public void InitializeGrid(VellTilePattern? tilePattern) { }
    public void PrewarmTiles() { }
    public void PopulateGrid(VellTilePattern? tilePattern) { }
    public void DestroyGrid() { }
}
