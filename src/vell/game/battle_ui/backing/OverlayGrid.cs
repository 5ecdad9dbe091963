/*
 * Covers the screen with four masks around the board and one rectangle over each cell, and hides
 * the rectangles of cells that a lens reveals. The first RequestLens creates the cells. Each lens
 * that is created or finished leads to UpdateState, which sets the visibility of the overlay and
 * its cells. The rectangles are placed when the overlay appears, and again in LateFrame if the
 * board has moved.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>While there are lenses, darkens the whole screen except for the cells of the board that they keep bright.</summary>
public sealed class OverlayGrid : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/OverlayGrid";

    [Inject] readonly IGridInfo gridInfo = null!;
    [Inject] readonly UICamera uiCamera = null!;
    [Inject] readonly Instantiator instantiator = null!;

    /// <summary>Darken the screen around the board.</summary>
    [Authored] public UIRect topMask = null!, bottomMask = null!, leftMask = null!, rightMask = null!;
    [Authored] public CanvasGroup canvasGroup = null!;
    [Authored] public OverlayGridSingleCell singleCellTemplate = null!;

    readonly LensManager<OverlayGridLens> lensManager = new();
    /// <summary>
    /// Empty until Setup has run, so that loops over it do nothing before then.
    /// </summary>
    OverlayGridSingleCell[,] gridRepresentation = new OverlayGridSingleCell[0, 0];

    /// <summary>The corners of the board when the overlay was last arranged.</summary>
    (Vector2 BottomLeft, Vector2 TopRight) arrangedCorners;
    bool hasSetupInitial;

    /// <summary>Keeps a rectangle of cells bright until the returned lens finishes. Cells outside the board are ignored.</summary>
    public Lens RequestLens(GridCoordinate bottomLeft, GridCoordinate topRight)
    {
        // Must come before UpdateState, because a later initialization would set the alpha back to
        // 0 and hide the overlay.
        Initialize();
        if (!hasSetupInitial) Setup();
        var lens = lensManager.CreateLens();
        // The corners have to be loaded before UpdateState reads them to decide which cells are
        // bright.
        lens.LoadLens(bottomLeft, topRight);
        lens.Always(UpdateState);
        UpdateState();
        return lens;
    }

    protected override void Initialized()
    {
        Object.Get<Canvas>()!.Camera = uiCamera.Camera;
        canvasGroup.Alpha = 0;
    }

    /// <summary>Follows the board, which moves on the screen when the window changes.</summary>
    protected override void LateFrame()
    {
        // A hidden overlay isn't moved, which saves the work. UpdateState arranges it when it
        // appears again.
        if (canvasGroup.Alpha > 0 && arrangedCorners != GetBoardCorners()) Arrange();
    }

    /// <summary>
    /// May run only once, since it destroys the template that it copies. The size of the board must
    /// stay the same afterwards, because Arrange uses the current size to index the cells created
    /// here.
    /// </summary>
    void Setup()
    {
        hasSetupInitial = true;
        var (width, height) = (gridInfo.GridWidth, gridInfo.GridHeight);
        gridRepresentation = new OverlayGridSingleCell[width, height];
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++) gridRepresentation[x, y] = instantiator.Copy(singleCellTemplate, singleCellTemplate.Transform.Parent);
        singleCellTemplate.Object.Destroy();
    }

    (Vector2, Vector2) GetBoardCorners() =>
        (GetCorner(0, 0, CellScreenPositionLocation.BottomLeft), GetCorner(gridInfo.GridWidth - 1, gridInfo.GridHeight - 1, CellScreenPositionLocation.TopRight));

    void Arrange()
    {
        arrangedCorners = GetBoardCorners();
        var (width, height) = (gridInfo.GridWidth, gridInfo.GridHeight);
        // The masks meet without overlapping, as their darkness is translucent and would look
        // darker where two lie on each other. On a screen of 1000 by 2000 with the board from
        // (100, 200) to (900, 1000), the top mask covers everything above 1000 and the bottom one
        // everything below 200, both in full width. The left mask spans x from 0 to 100 and the
        // right one 900 to 1000, both only between the heights 200 and 1000.
        var screen = new Vector2(World.Screen.Width, World.Screen.Height);
        var topLeft = GetCorner(0, height - 1, CellScreenPositionLocation.TopLeft);
        var topRight = GetCorner(width - 1, height - 1, CellScreenPositionLocation.TopRight);
        var bottomLeft = GetCorner(0, 0, CellScreenPositionLocation.BottomLeft);
        var bottomRight = GetCorner(width - 1, 0, CellScreenPositionLocation.BottomRight);
        Place(topMask, new(0, topLeft.Y), screen);
        Place(bottomMask, Vector2.Zero, new(screen.X, bottomRight.Y));
        Place(leftMask, new(0, bottomLeft.Y), topLeft);
        Place(rightMask, bottomRight, new(screen.X, topRight.Y));

        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                Place(gridRepresentation[x, y].rectTransform, GetCorner(x, y, CellScreenPositionLocation.BottomLeft), GetCorner(x, y, CellScreenPositionLocation.TopRight));
    }

    Vector2 GetCorner(int x, int y, CellScreenPositionLocation corner)
    {
        var pixel = gridInfo.GetCellScreenLocation(new(x, y), corner);
        return new(pixel.X, pixel.Y);
    }

    /// <summary>Places a rectangle between two pixels of the screen.</summary>
    void Place(UIRect rect, Vector2 bottomLeft, Vector2 topRight)
    {
        // Anchored positions are relative to the parent, so both pixels are converted to its
        // space. If either has no local point, the rectangle stays as it was. Local corners (-50,
        // -20) and (50, 40) give the position (0, 10) and the size (100, 60).
        var parent = (UIRect)rect.Parent!;
        if (parent.LocalPoint(bottomLeft, uiCamera.Camera) is not { } from || parent.LocalPoint(topRight, uiCamera.Camera) is not { } to) return;
        (rect.AnchoredPosition, rect.SizeDelta) = ((from + to) / 2, to - from);
    }

    void UpdateState()
    {
        // A lens can finish after the overlay was destroyed, and its callback still arrives here.
        if (!this.IsAlive()) return;
        var lenses = lensManager.TypedLenses;
        // Has to precede the change of alpha, which tells whether the overlay was hidden until now
        // and may have missed a move of the board.
        if (lenses.Count > 0 && canvasGroup.Alpha == 0) Arrange();
        canvasGroup.Alpha = lenses.Count > 0 ? 1 : 0;
        for (int x = 0; x < gridRepresentation.GetLength(0); x++)
            for (int y = 0; y < gridRepresentation.GetLength(1); y++) gridRepresentation[x, y].SetState(covers: !IsRevealed(x, y));
    }

    /// <summary>
    /// One lens is enough to reveal a cell, so the bright areas of several lenses add up.
    /// </summary>
    bool IsRevealed(int x, int y)
    {
        foreach (var lens in lensManager.TypedLenses)
        {
            var (from, to) = (lens.BottomLeftGrid, lens.TopRightGrid);
            // Both corners count: (1, 1) to (3, 2) reveals six cells, among them (3, 2) but not
            // (4, 1). If the corners are swapped, no cell matches.
            if (from.x <= x && x <= to.x && from.y <= y && y <= to.y) return true;
        }
        return false;
    }
}
