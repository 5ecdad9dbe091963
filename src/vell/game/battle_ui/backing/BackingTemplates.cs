/*
 * Builds the templates of the board's background and of the overlay that darkens the screen around
 * chosen cells. Both only create objects and connect them to the fields of their components.
 * TileBackingUI later reads the console's rectangle to find where the battlefield ends, and
 * OverlayGrid sizes and copies the rectangles made here.
 */
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

static class BackingTemplates
{
    [Template(TileBackingUI.Template)]
    static void TileBacking(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Background).Layer(Layers.Tile);
        // Lets taps pass through the background to whatever lies behind it.
        node.Add<CanvasGroup>(group => group.BlocksRaycasts = false);
        var safe = node.Child("Safe").KeepInSafeArea();
        var console = safe.AddBoardConsole();

        // Hides new tiles until they enter the board.
        var cover = safe.AddBoardConsoleCover().Layer(Layers.Tile);
        // The order of -10 is one below that of the edge, so the edge is drawn over the cover.
        cover.Add<Canvas>(canvas => (canvas.OverridesSorting, canvas.SortingLayer, canvas.SortingOrder) = (true, SortingLayers.Effects, -10));

        // Draws the board's upper edge once more, in front of tiles that are half inside.
        var boardEdge = safe.Child("Lip").PlaceOnBoard().Layer(Layers.Tile);
        boardEdge.Add<Canvas>(canvas => (canvas.OverridesSorting, canvas.SortingLayer, canvas.SortingOrder) = (true, SortingLayers.Effects, -9));
        var edge = boardEdge.Child("Edge").Strip(Anchor.Top, 11);
        // The mask cuts the well, which is 200 high, down to the upper 11 units of the strip.
        edge.Add<RectMask>();
        edge.Child("Well").Strip(Anchor.Top, 200).Well();

        node.Add<TileBackingUI>(backing => (backing.Canvas, backing.tileArea) = (node.Object.Get<Canvas>()!, console.UIRect));
    }

    /// <summary>Darkens the screen. The rectangle over each cell of the board can be hidden.</summary>
    [Template(BattleUi.OverlayGrid.Template)]
    static void OverlayGrid(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Hints);
        // Starts invisible, and never takes input, so that the bright cells stay usable while the
        // screen is dark.
        var group = node.Add<CanvasGroup>(group => (group.Alpha, group.BlocksRaycasts, group.Interactable) = (0, false, false));
        var darkness = Palette.Night.WithAlpha(.72f);
        // Serves as the model that OverlayGrid copies for each cell of the board and then
        // destroys.
        var cell = AddRectangle("Cell").Add<OverlayGridSingleCell>();
        cell.canvasGroup = cell.Object.Add<CanvasGroup>();
        node.Add<OverlayGrid>(overlay =>
        {
            (overlay.canvasGroup, overlay.singleCellTemplate) = (group, cell);
            (overlay.topMask, overlay.bottomMask) = (AddRectangle("Top").UIRect, AddRectangle("Bottom").UIRect);
            (overlay.leftMask, overlay.rightMask) = (AddRectangle("Left").UIRect, AddRectangle("Right").UIRect);
        });

        TemplateNode AddRectangle(string name)
        {
            // The size is zero because OverlayGrid sets position and size once it knows where the
            // board is. It computes both from the centre, so the anchor has to stay there.
            var rectangle = node.Child(name).Rect(Anchor.Center, 0, 0, 0, 0);
            rectangle.Flat(darkness).RaycastTarget = false;
            return rectangle;
        }
    }
}
