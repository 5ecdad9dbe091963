using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>
/// Drives a board: fills it, lets tiles fall into empty cells and looks for matches when somebody asked for it. Walks over all cells go
/// column by column from the left, each from the bottom up.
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

    /// <summary>Between the centres of the outermost cells.</summary>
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
        Object.Add<Area>(area => area.Size = new((Width + 1) * spacing, (Height + 1) * spacing));
        Object.Layer = cellLayer;
        tileProducer.SetTileSize(spacing);
        gridInitialized = true;
    }

    public Cell? GetCell(int x, int y) => Grid.GetCell(x, y);

    public bool TryGetCell(GridCoordinate at, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Cell? cell) =>
        (cell = Grid.GetCell(at)) != null;

    /// <summary>Gives every cell a new tile, so that neighbours differ.</summary>
    /// <param name="tilePattern">The kinds to begin with; null, or "any" in a cell: chance decides.</param>
    public void PopulateGrid(GridTilePattern? tilePattern)
    {
        foreach (var cell in Grid.GameBoard)
        {
            if (cell.CellType == CellType.block) continue;
            if (cell.HasTile()) cell.DestroyTile();
            var (x, y) = (cell.CellCoordinate.x, cell.CellCoordinate.y);
            var wanted = tilePattern?.data[x, y] ?? TileNumber.any;
            PlaceTile(cell, wanted == TileNumber.any
                ? GenerateTile(cell.Transform, GetKindsToAvoid(cell))
                : tileProducer.RequestSystemTile(cell.Transform, (int)wanted - 1));
        }
    }

    /// <summary>
    /// The kinds that a new tile should not have, or it might complete a match: those to the left and below, and of a board that was full
    /// already also those to the right and above.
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
            if (lockPattern != null && lockPattern.data[cell.CellCoordinate.x, cell.CellCoordinate.y] != GridCellType.invalid) continue;
            locks.Add(cell.CreateCellMovementLockLens());
            locks.Add(cell.CreateCellTapLockLens());
        }
        return locks.JoinLenses();
    }

    /// <summary>Nothing moves, falls or is matched while the lens lives; then the board looks for matches at once.</summary>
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
        var settled = new Deferred();
        StartRoutine(WaitUntilSettled(settled));
        return settled;
    }

    public IPromise BoardMoved()
    {
        var moved = new Deferred();
        StartRoutine(WaitUntilMoved(moved));
        return moved;
    }

    protected override void Frame()
    {
        if (gridInitialized) UpdateGrid();
        if (matchTilesOnNextUpdate) PerformStandardMatch();
    }

    IEnumerator WaitUntilSettled(Deferred settled)
    {
        while (!BoardIsSettled) yield return null;
        settled.Resolve();
    }

    IEnumerator WaitUntilMoved(Deferred moved)
    {
        while (!BoardIsSettled) yield return null;
        while (BoardIsSettled) yield return null;
        moved.Resolve();
    }
}
