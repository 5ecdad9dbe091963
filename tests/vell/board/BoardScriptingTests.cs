/*
 * Exercises components that react to the board, such as dispatchers for drags, taps, matches and
 * settling, and components that act on it or on the screen while they are enabled. Each test
 * builds its own TestBattleBoard. Components come from board.Add, which creates them with the
 * board's services, or in one test from mounted JSON. The tests then drive the board by touches,
 * direct calls or frames. Dispatches are counted by OnDispatch handlers or by a Counter on the
 * dispatcher's own object.
 */
using Kestra.Vantrel;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Framework.Presentation;
using Vell.Game.Board;
using Vell.Game.Menu;

namespace Vell.Tests.Board;

public class BoardScriptingTests
{
    /// <summary>
    /// The target is (1, 0), the required start is (3, 3), and the drags begin at (0, 0). So a drop
    /// on "1,0" fires, a drop on "2,0" fires only if inverted, and the last case stays silent
    /// although its drop cell is right.
    /// </summary>
    [Theory]
    [InlineData(false, false, "1,0", 1)]
    [InlineData(false, false, "2,0", 0)]
    [InlineData(true, false, "2,0", 1)]
    [InlineData(false, true, "1,0", 0)]      // from another cell than the required one
    public void The_drag_end_dispatcher_fires_for_a_drop_on_its_cell_or_if_inverted_on_any_other(
        bool isInverted, bool requiresStartCell, string dropCell, int expectedDispatches)
    {
        using var board = new TestBattleBoard();
        var dispatcher = board.Add<CellDragEndDispatcher>();
        (dispatcher.targetCellCoordinate, dispatcher.startingCellCoordinate) = (new(1, 0), new(3, 3));
        (dispatcher.inverse, dispatcher.requireStartingCoordinate) = (isInverted, requiresStartCell);
        int dispatchCount = 0;
        dispatcher.OnDispatch += () => dispatchCount++;
        // Turns "2,0" into (2, 0) by reading characters 0 and 2, so only coordinates of one digit
        // work.
        var dropPosition = new Vector2(dropCell[0] - '0', dropCell[2] - '0');
        board.Touch(TouchPhase.Began, new Vector2(0, 0));
        board.Touch(TouchPhase.Moved, dropPosition);
        board.Touch(TouchPhase.Ended, dropPosition);
        Assert.Equal(expectedDispatches, dispatchCount);

        // A drag that the game ends itself doesn't count.
        board.Touch(TouchPhase.Began, new Vector2(0, 0));
        board.Touch(TouchPhase.Moved, dropPosition);
        board.Manager.CellDragHandler.EndAllTouches();
        // The count isn't reset after the first drag, so the same number means that the second
        // drag has added nothing.
        Assert.Equal(expectedDispatches, dispatchCount);
    }

    [Fact]
    public void A_tile_dispatches_at_its_fourth_adjacent_match_and_when_it_is_matched_itself()
    {
        using var board = new TestBattleBoard();
        var cell = board.Grid.GetCell(0, 0)!;
        // Matches the tile itself when a dispatcher on the same tile fires.
        board.Add<ConsumeTile>(cell.CellTile!.Object);
        var adjacentDispatcher = board.Add<AdjacentMatchDispatcher>(cell.CellTile.Object);
        var matchedDispatcher = board.Add<TileMatchedDispatcher>(cell.CellTile.Object);
        // By default, three matches are needed before the next one dispatches.
        adjacentDispatcher.Initialize();
        matchedDispatcher.Initialize();
        int adjacentDispatches = 0, matchedDispatches = 0;
        adjacentDispatcher.OnDispatch += () => adjacentDispatches++;
        matchedDispatcher.OnDispatch += () => matchedDispatches++;
        var neighbour = board.Grid.GetCell(0, 1)!.CellTile!;
        // Calls the tile directly, so no real match beside it is needed. Three calls use up the
        // default threshold without a dispatch, and the fourth one below fires.
        for (int i = 0; i < 3; i++) cell.CellTile.AdjacentMatch(neighbour);
        Assert.Equal(0, adjacentDispatches);

        cell.CellTile.AdjacentMatch(neighbour);
        Assert.Equal(1, adjacentDispatches);
        // The fourth call made ConsumeTile match the tile. These frames let that match reach the
        // second dispatcher.
        board.RunFrames(20);
        Assert.Equal(1, matchedDispatches);
    }

    [Theory]
    [InlineData("TileMatchedDispatcher")]
    [InlineData("TilePreMatchedDispatcher")]
    public void A_tile_that_replaces_itself_when_matched_leaves_exactly_one_tile_in_its_cell(string dispatcherType)
    {
        using var board = new TestBattleBoard();
        // Grower names GrowerLogic as its logic, and GrowerLogic pairs the tested dispatcher with
        // a ReplaceTile. Both must be mounted before Load asks for "Grower". With two dollar
        // signs, single braces stay JSON and only double ones insert a value.
        board.Test.World.Resources.Mount(new TestContent(
            ("Grower.json", """{ "type": "VellTileData", "TileID": "ScriptableObjects/Tiles/TileIDRelic", "TileLogic": "GrowerLogic" }"""),
            ("GrowerLogic.json", $$"""{ "type": "{{dispatcherType}}", "components": [{ "type": "ReplaceTile", "possibleTileReplacement": ["ScriptableObjects/Tiles/TileRelic"] }] }""")));
        board.Manager.ReplaceTile(board.Test.World.Resources.Load<VellTileData>("Grower"), new(3, 3));
        var cell = board.Grid.GetCell(3, 3)!;
        cell.MatchTile();
        board.RunFrames(30);

        // Inactive tiles are included, so an old tile that was merely switched off would be found
        // as well. The next two checks tie the one tile left to its cell, and its art to the tile.
        var tile = Assert.Single(cell.Object.GetAllInChildren<MatchTile>(includeInactive: true));
        Assert.Same(tile, cell.CellTile);
        Assert.Same(tile.Transform, tile.ArtComp.Transform.Parent);
    }

    [Fact]
    public void A_tap_dispatcher_for_three_taps_fires_at_every_third_tap()
    {
        using var board = new TestBattleBoard();
        var dispatcher = board.Add<OnTileTappedDispatcher>();
        (dispatcher.anyTile, dispatcher.tapsToDispatch) = (true, 3);
        int dispatchCount = 0;
        dispatcher.OnDispatch += () => dispatchCount++;
        board.RunFrames(1);
        // Only the settings are taken from the loaded data. The tile at (2, 2) keeps its own kind.
        board.Grid.GetCell(2, 2)!.CellTile!.TileSettings = LoadTappableSettings(board);
        // Seven taps dispatch at the third and the sixth. The seventh begins a new round, so a
        // count of 2 also shows that counting starts over after each dispatch.
        for (int i = 0; i < 7; i++)
        {
            board.Touch(TouchPhase.Began, new Vector2(2, 2));
            board.Touch(TouchPhase.Ended, new Vector2(2, 2));
        }
        Assert.Equal(2, dispatchCount);
    }

    [Fact]
    public void The_board_settled_dispatcher_fires_once_each_time_it_is_enabled()
    {
        using var board = new TestBattleBoard();
        var counter = board.Add<Counter>();
        // Sits on the same object as the counter, which gets its DispatchEvent calls without any
        // subscription here.
        var dispatcher = board.Add<OnBoardSettledDispatcher>(counter.Object);
        // Removing a whole kind leaves gaps, so the board has to move before it can settle again.
        // After 10 frames it is still busy, and 600 frames are 10 seconds.
        board.Manager.RemoveAllTilesOType(board.Kinds[0].TileID);
        board.RunFrames(10);
        Assert.Equal(0, counter.Count);
        board.RunFrames(600);
        Assert.Equal(1, counter.Count);
        // Enabling the dispatcher again arms it once more. The board is already at rest, so one
        // frame is enough for the second dispatch.
        dispatcher.Enabled = false;
        dispatcher.Enabled = true;
        board.RunFrames(1);
        Assert.Equal(2, counter.Count);
    }

    [Fact]
    public void A_disabled_board_settled_dispatcher_does_not_fire_when_the_board_settles()
    {
        using var board = new TestBattleBoard();
        var counter = board.Add<Counter>();
        var dispatcher = board.Add<OnBoardSettledDispatcher>(counter.Object);
        board.Manager.RemoveAllTilesOType(board.Kinds[0].TileID);
        board.RunFrames(10);
        // Switched off while tiles still fall: the test above shows that 10 frames are too few to
        // settle. The board therefore comes to rest with the dispatcher disabled.
        dispatcher.Enabled = false;
        board.RunFrames(600);
        Assert.Equal(0, counter.Count);
    }

    [Fact]
    public void The_board_lock_holds_all_cells_outside_its_pattern_while_it_is_enabled()
    {
        using var board = new TestBattleBoard();
        var config = board.Add<BoardLockConfig>();
        var pattern = new GridCellPattern { data = new(width: 7, height: 6) };
        // Only this cell is marked valid. The others keep the default value of the pattern, which
        // the lock treats as held.
        pattern.data[1, 0] = GridCellType.valid;
        config.gridCellPattern = pattern;
        board.RunFrames(1);
        Assert.True(board.Grid.GetCell(0, 0)!.MovementLocked);
        Assert.False(board.Grid.GetCell(1, 0)!.MovementLocked);
        config.Enabled = false;
        // No frame runs after the lock is disabled, so it must release its cells at once.
        Assert.False(board.Grid.GetCell(0, 0)!.MovementLocked);
    }

    [Fact]
    public void Scripts_can_point_a_finger_at_cells_and_cover_the_screen_while_they_are_enabled()
    {
        using var board = new TestBattleBoard();
        var services = board.Manager.Get<ObjectContext>()!.Container!;
        var camera = board.Manager.gridCamera;
        var requestedFingers = new List<PointyFinger.Config>();
        // The bindings come before the scripts, because board.Add creates those from this same
        // container. The factory keeps each config for the checks and returns a finger with
        // nothing set but its rect.
        services.BindFactory<PointyFinger.Factory>().ToMethod((Container _, PointyFinger.Config config) =>
        {
            requestedFingers.Add(config);
            return new SceneObject("Finger").Add<PointyFinger>(finger => finger.pointyFingerRect = new SceneObject("Rect", isRect: true).Get<UIRect>()!);
        });
        services.Bind<UICamera>().ToInstance(camera.Object.Add<UICamera>());
        var cover = new SceneObject("Cover").Add<OverlayEntireScreen>(cover => cover.canvasGroup = new SceneObject("Group").Add<CanvasGroup>());
        services.Bind<OverlayEntireScreen>().ToInstance(cover);

        var fingerScript = board.Add<GridPointyFingerConfig>();
        fingerScript.PointyFingerGridCoords = [new(0, 0), new(1, 0)];
        var coverScript = board.Add<OverlayEntireScreenConfig>(fingerScript.Object);
        board.RunFrames(1);
        // Single shows that one finger was requested for both cells. Index 1 belongs to (1, 0), so
        // the coordinates must stay in the order in which they were set.
        Assert.Equal(board.Manager.GetCellScreenLocation(new(1, 0), CellScreenPositionLocation.Center), requestedFingers.Single().ScreenCoordinates[1]);
        Assert.Equal(1, cover.canvasGroup.Alpha);
        // Both scripts share this object, so this switches off both. The cover has to clear
        // without another frame.
        coverScript.Object.SetActive(false);
        Assert.Equal(0, cover.canvasGroup.Alpha);
    }

    /// <summary>
    /// Mounts a tile's data whose only setting is that it can be tapped, then loads it by its file
    /// name without the extension.
    /// </summary>
    static TileSettings LoadTappableSettings(TestBattleBoard board)
    {
        board.Test.World.Resources.Mount(new TestContent(("Tappable.json",
            """{ "type": "VellTileData", "TileID": "ScriptableObjects/Tiles/TileIDRelic", "DefaultTileSettings": { "tappable": true } }""")));
        return board.Test.World.Resources.Load<VellTileData>("Tappable").DefaultTileSettings;
    }

    /// <summary>
    /// Counts the calls a dispatcher makes to the responders on its object, whatever extras it
    /// passes.
    /// </summary>
    sealed class Counter : Component, IActionResponder
    {
        public int Count { get; private set; }
        public void DispatchEvent(IVantrelWrapper? extras) => Count++;
    }
}
