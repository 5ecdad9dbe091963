using Kestra.Vantrel;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Framework.Presentation;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Tests.Board;

public class BoardScriptingTests
{
    [Theory]
    [InlineData(false, false, "1,0", 1)]
    [InlineData(false, false, "2,0", 0)]
    [InlineData(true, false, "2,0", 1)]
    [InlineData(false, true, "1,0", 0)]      // from another cell than the required one
    public void A_drop_counts_in_its_cell(bool inverse, bool requireStart, string droppedAt, int expected)
    {
        using var board = new TestBattleBoard();
        var dispatcher = board.Add<CellDragEndDispatcher>();
        (dispatcher.targetCellCoordinate, dispatcher.startingCellCoordinate) = (new(1, 0), new(3, 3));
        (dispatcher.inverse, dispatcher.requireStartingCoordinate) = (inverse, requireStart);
        int fired = 0;
        dispatcher.OnDispatch += () => fired++;
        var place = new Vector2(droppedAt[0] - '0', droppedAt[2] - '0');
        board.Touch(TouchPhase.Began, new Vector2(0, 0));
        board.Touch(TouchPhase.Moved, place);
        board.Touch(TouchPhase.Ended, place);
        Assert.Equal(expected, fired);

        board.Touch(TouchPhase.Began, new Vector2(0, 0));
        board.Touch(TouchPhase.Moved, place);
        board.Manager.CellDragHandler.EndAllTouches();
        Assert.Equal(expected, fired);
    }

    [Fact]
    public void Dispatchers_of_a_tile_hear_of_its_own_events_only()
    {
        using var board = new TestBattleBoard();
        var cell = board.Grid.GetCell(0, 0)!;
        board.Add<ConsumeTile>(cell.CellTile!.Object);
        var neighbours = board.Add<AdjacentMatchDispatcher>(cell.CellTile.Object);
        var matched = board.Add<TileMatchedDispatcher>(cell.CellTile.Object);
        neighbours.Initialize();
        matched.Initialize();
        int heard = 0, left = 0;
        neighbours.OnDispatch += () => heard++;
        matched.OnDispatch += () => left++;
        var other = board.Grid.GetCell(0, 1)!.CellTile!;
        for (int i = 0; i < 3; i++) cell.CellTile.AdjacentMatch(other);
        Assert.Equal(0, heard);

        cell.CellTile.AdjacentMatch(other);
        Assert.Equal(1, heard);
        board.Wait(20);
        Assert.Equal(1, left);
    }

    [Theory]
    [InlineData("TileMatchedDispatcher")]
    [InlineData("TilePreMatchedDispatcher")]
    public void A_tile_that_replaces_itself_when_it_is_matched_leaves_one_tile(string when)
    {
        using var board = new TestBattleBoard();
        board.Test.World.Resources.Mount(new TestContent(
            ("Grower.json", """{ "type": "VellTileData", "TileID": "ScriptableObjects/Tiles/TileIDRelic", "TileLogic": "GrowerLogic" }"""),
            ("GrowerLogic.json", $$"""{ "type": "{{when}}", "components": [{ "type": "ReplaceTile", "possibleTileReplacement": ["ScriptableObjects/Tiles/TileRelic"] }] }""")));
        board.Manager.ReplaceTile(board.Test.World.Resources.Load<VellTileData>("Grower"), new(3, 3));
        var cell = board.Grid.GetCell(3, 3)!;
        cell.MatchTile();
        board.Wait(30);

        var tile = Assert.Single(cell.Object.GetAllInChildren<MatchTile>(includeInactive: true));
        Assert.Equal((tile, true), (cell.CellTile, tile.ArtComp.Transform.Parent == tile.Transform));
    }

    [Fact]
    public void Every_third_tap_on_any_tile_counts()
    {
        using var board = new TestBattleBoard();
        var taps = board.Add<OnTileTappedDispatcher>();
        (taps.anyTile, taps.tapsToDispatch) = (true, 3);
        int fired = 0;
        taps.OnDispatch += () => fired++;
        board.Wait(1);
        board.Grid.GetCell(2, 2)!.CellTile!.TileSettings = Tappable(board);
        for (int i = 0; i < 7; i++)
        {
            board.Touch(TouchPhase.Began, new Vector2(2, 2));
            board.Touch(TouchPhase.Ended, new Vector2(2, 2));
        }
        Assert.Equal(2, fired);
    }

    [Fact]
    public void A_board_that_settles_is_told_once_each_time_the_script_is_enabled()
    {
        using var board = new TestBattleBoard();
        var counter = board.Add<Counter>();
        var settled = board.Add<OnBoardSettledDispatcher>(counter.Object);
        board.Manager.RemoveAllTilesOType(board.Kinds[0].TileID);
        board.Wait(10);
        Assert.Equal(0, counter.Count);
        board.Wait(600);
        Assert.Equal(1, counter.Count);
        settled.Enabled = false;
        settled.Enabled = true;
        board.Wait(1);
        Assert.Equal(2, counter.Count);
    }

    [Fact]
    public void Nothing_comes_of_a_wait_for_the_board_that_was_switched_off()
    {
        using var board = new TestBattleBoard();
        var counter = board.Add<Counter>();
        var settled = board.Add<OnBoardSettledDispatcher>(counter.Object);
        board.Manager.RemoveAllTilesOType(board.Kinds[0].TileID);
        board.Wait(10);
        settled.Enabled = false;
        board.Wait(600);
        Assert.Equal(0, counter.Count);
    }

    [Fact]
    public void The_board_is_locked_while_its_script_is_enabled()
    {
        using var board = new TestBattleBoard();
        var config = board.Add<BoardLockConfig>();
        var free = new GridCellPattern { data = new(7, 6) };
        free.data[1, 0] = GridCellType.valid;
        config.gridCellPattern = free;
        board.Wait(1);
        Assert.True(board.Grid.GetCell(0, 0)!.MovementLocked);
        Assert.False(board.Grid.GetCell(1, 0)!.MovementLocked);
        config.Enabled = false;
        Assert.False(board.Grid.GetCell(0, 0)!.MovementLocked);
    }

    [Fact]
    public void A_finger_points_at_cells_and_a_cover_hides_the_screen_while_their_scripts_are_enabled()
    {
        using var board = new TestBattleBoard();
        var services = board.Manager.Get<ObjectContext>()!.Container!;
        var camera = board.Manager.gridCamera;
        var asked = new List<PointyFinger.Config>();
        services.BindFactory<PointyFinger.Factory>().ToMethod((Container _, PointyFinger.Config config) =>
        {
            asked.Add(config);
            return new SceneObject("Finger").Add<PointyFinger>(finger => finger.pointyFingerRect = new SceneObject("Rect", isRect: true).Get<UIRect>()!);
        });
        services.Bind<UICamera>().ToInstance(camera.Object.Add<UICamera>());
        var cover = new SceneObject("Cover").Add<OverlayEntireScreen>(cover => cover.canvasGroup = new SceneObject("Group").Add<CanvasGroup>());
        services.Bind<OverlayEntireScreen>().ToInstance(cover);

        var finger = board.Add<GridPointyFingerConfig>();
        finger.PointyFingerGridCoords = [new(0, 0), new(1, 0)];
        var overlay = board.Add<OverlayEntireScreenConfig>(finger.Object);
        board.Wait(1);
        Assert.Equal(board.Manager.GetCellScreenLocation(new(1, 0), CellScreenPositionLocation.Center), asked.Single().ScreenCoordinates[1]);
        Assert.Equal(1, cover.canvasGroup.Alpha);
        overlay.Object.SetActive(false);
        Assert.Equal(0, cover.canvasGroup.Alpha);
    }

    static TileSettings Tappable(TestBattleBoard board)
    {
        board.Test.World.Resources.Mount(new TestContent(("Tappable.json",
            """{ "type": "VellTileData", "TileID": "ScriptableObjects/Tiles/TileIDRelic", "DefaultTileSettings": { "tappable": true } }""")));
        return board.Test.World.Resources.Load<VellTileData>("Tappable").DefaultTileSettings;
    }

    sealed class Counter : Component, IActionResponder
    {
        public int Count { get; private set; }
        public void DispatchEvent(IVantrelWrapper? provider) => Count++;
    }
}
