using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

static class BackingTemplates
{
    // Where the console begins, and how much of it lies before the tiles that come into the board.
    const float Top = 985, CoverHeight = 275, ConsoleHeight = ScreenInfo.ReferenceHeight - Top;


    [Template(TileBackingUI.Template)]
    static void TileBacking(TemplateNode node)
    {
        node.Canvas(-10, SortingLayers.Background).Layer(Layers.Tile);
        node.Add<CanvasGroup>(group => group.BlocksRaycasts = false);
        var safe = node.Child("Safe").KeepSafe();
        var console = safe.Child("Console").Area(0, Top, 1125, ConsoleHeight);
        console.Add<RawImage>(picture => picture.Texture = Gradient());
        console.GoOnBelow(Palette.ConsoleBottom);
        safe.Child("Well").Area(26, 1258, 1073, 922).Well();

        var cover = safe.Child("Cover").Area(0, Top, 1125, CoverHeight).Layer(Layers.Tile);
        cover.Add<Canvas>(canvas => (canvas.OverridesSorting, canvas.SortingLayer, canvas.SortingOrder) = (true, SortingLayers.Effects, -10));
        cover.Add<RawImage>(picture => (picture.Texture, picture.UvRect) = (Gradient(), new(0, 1 - CoverHeight / ConsoleHeight, 1, CoverHeight / ConsoleHeight)));
        cover.Child("Edge").Strip(Anchor.Top, 8).Flat(Palette.Ink);
        cover.Child("Rim").Strip(Anchor.Top, 5, -8).Flat(Palette.ConsoleRim);

        // The well's upper edge once more, before tiles that are half inside.
        var lip = safe.Child("Lip").Area(26, 1258, 1073, 922).Layer(Layers.Tile);
        lip.Add<Canvas>(canvas => (canvas.OverridesSorting, canvas.SortingLayer, canvas.SortingOrder) = (true, SortingLayers.Effects, -9));
        var edge = lip.Child("Edge").Strip(Anchor.Top, 11);
        edge.Add<RectMask>();
        edge.Child("Well").Strip(Anchor.Top, 200).Well();

        node.Add<TileBackingUI>(backing => (backing.Canvas, backing.tileArea) = (node.Object.Get<Canvas>()!, console.UIRect));
    }

    /// <summary>Covers the screen; a piece for each cell can be taken away.</summary>
    [Template(BattleUi.OverlayGrid.Template)]
    static void OverlayGrid(TemplateNode node)
    {
        node.Canvas(150);
        var group = node.Add<CanvasGroup>(group => (group.Alpha, group.BlocksRaycasts, group.Interactable) = (0, false, false));
        var night = Palette.Night.WithAlpha(.72f);
        var cell = Piece("Cell").Add<OverlayGridSingleCell>();
        cell.canvasGroup = cell.Object.Add<CanvasGroup>();
        node.Add<OverlayGrid>(overlay =>
        {
            (overlay.canvasGroup, overlay.singleCellTemplate) = (group, cell);
            (overlay.topMask, overlay.bottomMask) = (Piece("Top").UIRect, Piece("Bottom").UIRect);
            (overlay.leftMask, overlay.rightMask) = (Piece("Left").UIRect, Piece("Right").UIRect);
        });

        TemplateNode Piece(string name)
        {
            var piece = node.Child(name).Rect(Anchor.Center, 0, 0, 0, 0);
            piece.Flat(night).RaycastTarget = false;
            return piece;
        }
    }

    static PixelTexture Gradient()
    {
        const int Steps = 128;
        var texture = new PixelTexture("Console", 1, Steps) { IsOpaque = true };
        for (int i = 0; i < Steps; i++)
        {
            var color = Color.Lerp(Palette.ConsoleTop, Palette.ConsoleBottom, i / (Steps - 1f)) * 255;
            (texture.Pixels[i * 4], texture.Pixels[i * 4 + 1], texture.Pixels[i * 4 + 2], texture.Pixels[i * 4 + 3]) =
                ((byte)color.R, (byte)color.G, (byte)color.B, 255);
        }
        return texture;
    }
}
