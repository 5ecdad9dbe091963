/*
 * Sets up the board of a battle on top of GridBehaviour and gives other code two views of it,
 * IGridInfo for reading and IGridAction for changes. InitializeGrid has to run before the methods
 * that work on cells. It builds the grid, installs the horizontal and vertical matchers, fills the
 * cells through PopulateGrid and raises GridInitialized last, so listeners find the tiles in
 * place. Later changes remove tiles through MatchTile or exchange them through Replace.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Configures the framework's board for battles: its size, its rules for matches, and its first tiles.</summary>
public sealed class MatchGridManager : VantrelInitializableBehaviour, IGridInfo, IGridAction
{
    const float TallScreenAspect = 16f / 9;

    [Inject] readonly GridCascadeLogic gridCascadeLogic = null!;
    [Inject] readonly GridBehaviour gridBehaviour = null!;
    [Inject] readonly TileManager grbTileManager = null!;
    [Inject] readonly ITileTapMessaging tapTileMessaging = null!;
    [Inject] readonly CellDragHandler cellDragHandler = null!;

    /// <summary>The distance between the centres of neighbouring cells.</summary>
    [Authored] public float spacing = 1;

    /// <summary>The factor for <see cref="spacing"/> on tall screens, which are narrower in relation to the board's height.</summary>
    [Authored] public float tallScreenShare = .9f;
    [Authored] public GridCellPattern defaultGridPattern = null!;
    [Authored] public Camera gridCamera = null!;

    /// <summary>Not used: the camera places the board.</summary>
    [Authored] public float BaseScreenPercentX = .5f, BaseScreenPercentY = .34f;

    public event Action? GridInitialized;

    public IGridEvents GridEvents => gridBehaviour;
    public IGridManipulation GridManipulation => gridBehaviour;
    public ITileTapMessaging TapTileMessaging => tapTileMessaging;
    public CellDragHandler CellDragHandler => cellDragHandler;
    public int GridWidth => gridBehaviour.Width;
    public int GridHeight => gridBehaviour.Height;

    protected override void Initialized() => grbTileManager.SetTileSize(spacing);

    public void InitializeGrid(VellTilePattern? tilePattern)
    {
        // 16:9 is about 1.78. A safe area of 1080 by 2340 has a ratio of about 2.17 and counts as
        // tall, so a spacing of 1 becomes 0.9 with the default share. With a share of 1, the
        // spacing stays the same.
        if (World.SafeArea.Height / World.SafeArea.Width > TallScreenAspect) spacing *= tallScreenShare;
        // A pattern brings its own layout of cells. Without one, or if it generates none, the
        // default layout is used.
        gridBehaviour.InitializeGrid(spacing, tilePattern?.GenerateGridCellTypePattern() ?? defaultGridPattern.data, gridCascadeLogic);
        gridBehaviour.InstallMatcher(new CellMatchHorizontal());
        gridBehaviour.InstallMatcher(new CellMatchVertical());
        PopulateGrid(tilePattern);
        GridInitialized?.Invoke();
    }

    public void PrewarmTiles() => grbTileManager.PrewarmTiles();
    public void DestroyGrid() => gridBehaviour.DestroyGrid();

    public void PopulateGrid(VellTilePattern? tilePattern)
    {
        if (tilePattern == null)
        {
            gridBehaviour.PopulateGrid(tilePattern: null);
            return;
        }
        foreach (var cell in gridBehaviour.Grid.GameBoard)
        {
            if (cell.CellType == CellType.block) continue;
            if (cell.HasTile()) cell.DestroyTile();
            var tileData = tilePattern[cell.CellCoordinate.x, cell.CellCoordinate.y];
            // A null entry in the pattern leaves the choice of the tile to GridBehaviour, which is
            // told the kinds to avoid in this cell. Other entries request exactly that tile.
            GridBehaviour.PlaceTile(cell, tileData == null
                ? gridBehaviour.GenerateTile(cell.Transform, gridBehaviour.GetKindsToAvoid(cell))
                : grbTileManager.RequestSpecificTile(cell.Transform, new(ownerId: null, tileData)));
        }
    }

    public void RemoveAllTilesOType(TileID tileID)
    {
        // MatchTile removes the tile with the animation of a match, but this doesn't count as a match.
        foreach (var cell in gridBehaviour.Grid.GameBoard)
            if (cell.CellTile is { } tile && tile.TileID == tileID) cell.MatchTile();
    }

    public void RemoveAllTilesWithTag(TileTags tag)
    {
        foreach (var cell in gridBehaviour.Grid.GameBoard)
            if (HoldsTag(cell, tag)) cell.MatchTile();
    }

    public void ReplaceTilesWithTag(VellTileData tileData, TileTags tag)
    {
        foreach (var cell in gridBehaviour.Grid.GameBoard)
            if (HoldsTag(cell, tag)) Replace(cell, tileData).GetInChildren<TileDarkenController>()?.ForceUpdate();
    }

    public void ReplaceTile(VellTileData tileData, GridCoordinate coordinate)
    {
        // A coordinate without a cell, or with a cell of another type than space, is silently
        // ignored.
        if (gridBehaviour.GetCell(coordinate) is { CellType: CellType.space } cell) Replace(cell, tileData);
    }

    public Vector3 GetCellScreenLocation(GridCoordinate coordinate, CellScreenPositionLocation location)
    {
        var (x, y) = location switch
        {
            CellScreenPositionLocation.BottomLeft => (-1, -1),
            CellScreenPositionLocation.TopRight => (1, 1),
            CellScreenPositionLocation.TopLeft => (-1, 1),
            CellScreenPositionLocation.BottomRight => (1, -1),
            _ => (0, 0),
        };
        // Half a spacing leads from the centre of a cell to its edges. With a LocalSpacing of
        // 0.148, TopRight gives the offset (0.074, 0.074, 0).
        var offset = new Vector3(x, y, 0) * (gridBehaviour.LocalSpacing / 2);
        return gridCamera.WorldToScreen(gridBehaviour.GetCell(coordinate)!.Transform.ToWorld(offset));
    }

    /// <summary>
    /// False for an empty cell too, because a type pattern doesn't match null.
    /// </summary>
    static bool HoldsTag(Cell cell, TileTags tag) => cell.CellTile is MatchTile tile && tile.HasTag(tag);

    MatchTile Replace(Cell cell, VellTileData tileData)
    {
        // Has to be read before the old tile is destroyed below. It is null if the cell is empty
        // or its tile has no look.
        var oldSprite = (cell.CellTile as MatchTile)?.Look?.body.Sprite;
        var tile = grbTileManager.RequestSpecificTile(cell.Transform, new(ownerId: null, tileData));
        tile.Look?.TurnFrom(oldSprite);
        if (cell.HasTile()) cell.DestroyTile();
        GridBehaviour.PlaceTile(cell, tile);
        // The new tile may complete a match, as if it had just arrived.
        cell.ChangeState(CellState.recieved);
        return tile;
    }
}
