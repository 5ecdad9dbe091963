using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>
/// Controls a board: fills it, lets tiles fall into empty cells and checks for matches on request. Loops over all cells go column by column from
/// the left, and from the bottom up within a column.
/// </summary>
public sealed partial class GridBehaviour : Component, IGridBehaviour, IGridMovementManager, IGridMatcher, IGridEvents, IGridManipulation
{
    static readonly int cellLayer = Layers.Find("Cell");

    [Inject] readonly ITileProducer tileProducer = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly ITileMatchComparison tileMatchComparison = null!;

    readonly List<TileID> kindsToAvoid = [];
    IGridCascadeLogic gridCascadeLogic = null!;
    bool gridInitialized;
    float spacing;

    /// <summary>Null until the board is initialised.</summary>
    public Grid Grid { get; private set; } = null!;
    public int Width => Grid.Width;
    public int Height => Grid.Height;
    public float LocalSpacing => spacing;

    /// <summary>The distance between the centres of the outermost cells.</summary>
    public float GridWidth => spacing * (Width - 1);
    public float GridHeight => spacing * (Height - 1);

    public bool BoardIsSettled
    {
        get
        {
            if (!gridInitialized) return false;
            foreach (var cell in Grid.GameBoard)
                if (cell.CellState != CellState.idle || cell.CellTile is { MatchInProgress: true }) return false;
            return true;
        }
    }

    public void InitializeGrid(float spacing, CellTypePattern cellTypePattern, IGridCascadeLogic gridCascadeLogic)
    {
        (this.spacing, this.gridCascadeLogic) = (spacing, gridCascadeLogic);
        Grid = instantiator.Create<Grid>(Transform, cellTypePattern, Vector3.Zero, spacing);
        Grid.Transform.LocalPosition = new(-GridWidth / 2, -GridHeight / 2, 0);
        // Half a cell larger than the board on each side.
        Object.Add<Area>(area => area.Size = new((Width + 1) * spacing, (Height + 1) * spacing));
        Object.Layer = cellLayer;
        tileProducer.SetTileSize(spacing);
        gridInitialized = true;
    }

    public Cell? GetCell(int x, int y) => Grid.GetCell(x, y);

    public bool TryGetCell(GridCoordinate coordinate, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Cell? cell) =>
        (cell = Grid.GetCell(coordinate)) != null;

    /// <summary>Gives every cell a new tile, so that neighbours differ.</summary>
    /// <param name="tilePattern">The initial kinds of tiles. Null, or "any" for a cell, selects a random kind.</param>
    public void PopulateGrid(GridTilePattern? tilePattern)
    {
        foreach (var cell in Grid.GameBoard)
        {
            if (cell.CellType == CellType.block) continue;
            if (cell.HasTile()) cell.DestroyTile();
            var (x, y) = (cell.CellCoordinate.x, cell.CellCoordinate.y);
            var tileNumber = tilePattern?.data[x, y] ?? TileNumber.any;
            // RequestSystemTile returns a tile of the given kind. Kinds are numbered from 1 in the pattern, and from 0 by the producer.
            PlaceTile(cell, tileNumber == TileNumber.any
                ? GenerateTile(cell.Transform, GetKindsToAvoid(cell))
                : tileProducer.RequestSystemTile(cell.Transform, (int)tileNumber - 1));
        }
    }

    /// <summary>
    /// Returns the kinds that a new tile should avoid, because they might complete a match: those of the neighbours to the left, below and to the
    /// lower left, and on a board that is already full also those on the opposite sides.
    /// </summary>
    public IReadOnlyList<TileID> GetKindsToAvoid(Cell cell)
    {
        kindsToAvoid.Clear();
        ReadOnlySpan<GridCoordinate> neighbours = [new(-1, 0), new(0, -1), new(-1, -1), new(1, 0), new(0, 1), new(1, 1)];
        foreach (var neighbour in neighbours)
            if (Grid.GetCell(cell.CellCoordinate + neighbour)?.CellTile is { } tile) kindsToAvoid.Add(tile.TileID);
        return kindsToAvoid;
    }

    public static void PlaceTile(Cell cell, Tile tile)
    {
        cell.AddTile(tile);
        tile.Transform.Position = cell.Transform.Position;
    }

    public Tile GenerateTile(Transform parent, IReadOnlyList<TileID> exclude) => tileProducer.RequestTile(parent, exclude);

    /// <summary>Removes all tiles. The cells stay.</summary>
    public void DestroyGrid()
    {
        foreach (var cell in Grid.GameBoard)
            if (cell.HasTile()) cell.DestroyTile();
    }

    public Lens LockGrid(GridCellPattern? lockPattern)
    {
        var locks = new List<Lens>();
        foreach (var cell in Grid.GameBoard)
        {
            // Cells that are valid in the pattern stay unlocked.
            if (lockPattern != null && lockPattern.data[cell.CellCoordinate.x, cell.CellCoordinate.y] != GridCellType.invalid) continue;
            locks.Add(cell.CreateCellMovementLockLens());
            locks.Add(cell.CreateCellTapLockLens());
        }
        return locks.JoinLenses();
    }

    /// <summary>Prevents all moves, taps, matches and falls until the lens is finished. Then, the board checks for matches at once.</summary>
    public Lens FreezeGrid()
    {
        var locks = new List<Lens>();
        foreach (var cell in Grid.GameBoard)
        {
            locks.Add(cell.CreateCellMovementLockLens());
            locks.Add(cell.CreateCellTapLockLens());
            locks.Add(cell.CreateCasecadeLockLens());
            locks.Add(cell.CreateCellMatchLockLens());
        }
        var freeze = locks.JoinLenses();
        freeze.Always(PerformStandardMatch);
        return freeze;
    }

    public IPromise BoardSettled()
    {
        var promise = new Deferred();
        StartRoutine(WaitUntilSettled(promise));
        return promise;
    }

    public IPromise BoardMoved()
    {
        var promise = new Deferred();
        StartRoutine(WaitUntilMoved(promise));
        return promise;
    }

    protected override void Frame()
    {
        if (gridInitialized) UpdateGrid();
        if (matchTilesOnNextUpdate) PerformStandardMatch();
    }

    IEnumerator WaitUntilSettled(Deferred promise)
    {
        while (!BoardIsSettled) yield return null;
        promise.Resolve();
    }

    IEnumerator WaitUntilMoved(Deferred promise)
    {
        while (!BoardIsSettled) yield return null;
        while (BoardIsSettled) yield return null;
        promise.Resolve();
    }
}
