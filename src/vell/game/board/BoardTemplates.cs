using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.App;

namespace Vell.Game.Board;

static class BoardTemplates
{
    /// <summary>
    /// How many units of the canvas one unit of the board's world has. Tiles count as arrived when they are within 0.01 world units of their
    /// place. So in a small world they settle, and match, sooner after a swap.
    /// </summary>
    internal const float CanvasUnitsPerWorldUnit = 1000;
    const float CellSize = 148 / CanvasUnitsPerWorldUnit;

    /// <summary>The width and height of the pictures for a cell.</summary>
    const float CellPictureSize = 160;

    /// <summary>The battle's board. Its origin is its centre, and its camera has to be set.</summary>
    [Template("Prefabs/CombatSystem/Board")]
    static void Board(TemplateNode board)
    {
        board.Add<ObjectContext>();
        board.Add<VellGridInstaller>();
        board.Add<TileManager>();
        board.Add<CellGenerator>();
        board.Add<CellDragHandler>();
        board.Add<BoardMotion>();
        board.Add<BoardEffects>(effects =>
            (effects.glow, effects.frame) = (LoadEffect("glow_white"), board.Resources.Load<Sprite>("kit/tiles/selected")));
        board.Add<SparkFlights>(flights => (flights.spark, flights.trail) = (LoadEffect("sparkle"), LoadEffect("glow_white")));
        board.Add<BoardSounds>(sounds =>
        {
            (sounds.grab, sounds.land, sounds.swap) = (LoadSound("tile_grab"), LoadSound("tile_land"), LoadSound("tile_swap"));
            sounds.matches = [LoadSound("match_3"), LoadSound("match_4"), LoadSound("match_5")];
        });
        board.Add<MatchGridManager>(manager =>
        {
            // The tiles are drawn for cells of this size. The camera fits the board to any screen, so the cells needn't shrink.
            (manager.spacing, manager.tallScreenShare) = (CellSize, 1);
            manager.defaultGridPattern = board.Resources.Load<GridCellPattern>("ScriptableObjects/Board/BattleBoard");
        });

        Sprite LoadEffect(string name) => board.Resources.Load<Sprite>("kit/fx/" + name);
        AudioClip LoadSound(string name) => board.Resources.Load<AudioClip>("audio/effects/" + name);
    }

    /// <summary>The background of a cell. It is one unit wide and high; the board scales it to the size of its cells.</summary>
    [Template("Prefabs/CombatSystem/CellBack")]
    static void CellBack(TemplateNode cell)
    {
        cell.Layer(Layers.Cell);
        cell.Add<SpriteRenderer>(back => (back.Sprite, back.PixelsPerUnit, back.SortingLayer) =
            (cell.Resources.Load<Sprite>("kit/tiles/cell"), CellPictureSize, SortingLayers.Background));
        var selection = cell.Child("Selected");
        var frame = selection.Add<SpriteRenderer>(frame => (frame.Sprite, frame.PixelsPerUnit, frame.SortingLayer, frame.SortingOrder, frame.Color) =
            (cell.Resources.Load<Sprite>("kit/tiles/selected"), CellPictureSize, SortingLayers.Background, 1, Color.White.WithAlpha(0)));
        selection.Add<CellBacking>(backing => backing.spriteRenderer = frame);
    }
}
