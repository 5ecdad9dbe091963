using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Tests.TileMatching;

/// <summary>
/// Boards are written row by row from the top. Positions are (column, row) from the lower left cell, and may lie between two cells. Most drags
/// begin with a short movement within the first cell, which picks up its tile.
/// </summary>
public class DragTests
{
    [Fact]
    public void A_dragged_tile_swaps_with_each_tile_on_its_way_within_one_frame()
    {
        using var board = new TestBoard("efgh", "abcd");
        int moveCount = 0;
        var swaps = new List<string>();
        board.Board.OnTileMovedHandler += _ => moveCount++;
        board.DragHandler.CellContentSwapHandler += (from, to) => swaps.Add($"{from.CellCoordinate.x}>{to.CellCoordinate.x}");
        board.Drag((0, 0), (.2f, 0), (3, 0));
        // The tile has swapped with three others, which the drag handler reports as one swap of the first and the last cell.
        Assert.Equal("efgh/bcda", board.Rows);
        Assert.Equal(3, moveCount);
        Assert.Equal(["0>3"], swaps);
        Assert.True(board[3, 0].Selected);

        board.Touch(TouchPhase.Moved, 2, 1);
        Assert.Equal("efah/bcdg", board.Rows);
        board.Touch(TouchPhase.Ended, 2, 1);
        Assert.False(board[2, 1].Selected);
    }

    [Theory]
    [InlineData(.55f, 0, 1)]         // straight to the side: the edge of the cell counts
    [InlineData(.65f, .3f, 0)]       // diagonally: the finger has to go further
    [InlineData(.75f, .3f, 1)]
    [InlineData(.55f, .55f, 1)]      // past the corner
    public void A_finger_that_moves_diagonally_leaves_its_cell_later(float x, float y, int expectedColumn)
    {
        using var board = new TestBoard("efgh", "abcd");
        board.Drag((0, 0), (.2f, 0), (x, y));
        var heldTile = board.DragHandler.touchManager.GetTouchInfo(0).GrabbedTile;
        Assert.Equal(expectedColumn, board.Board.Grid.GetTileCoord(heldTile)!.Value.x);
    }

    [Fact]
    public void The_board_looks_for_matches_a_tenth_of_a_second_after_the_first_of_several_drops()
    {
        using var board = new TestBoard("xyzw", "abcd");
        int searchCount = 0, frame = 0, frameOfSearch = 0;
        board.Board.InstallMatcher(new SearchListener(() => { searchCount++; frameOfSearch = frame; }));
        // The first finger drops its tile in frame 0, the other one in frame 4.
        board.Touch(TouchPhase.Began, 0, 0);
        board.Touch(TouchPhase.Began, 3, 0, finger: 1);
        board.Touch(TouchPhase.Moved, 0, .3f);
        board.Touch(TouchPhase.Moved, 3, .3f, finger: 1);
        board.Touch(TouchPhase.Ended, 0, .3f);
        for (frame = 1; frame < 30; frame++)
        {
            if (frame == 4) board.Touch(TouchPhase.Ended, 3, .3f, finger: 1);
            else board.Step();
        }
        Assert.Equal(1, searchCount);
        // A tenth of a second is 6 frames.
        Assert.InRange(frameOfSearch, 6, 8);
    }

    [Fact]
    public void A_held_tile_neither_falls_nor_matches_until_it_is_dropped()
    {
        using var board = new TestBoard("xxa", "aab", "cde");
        board.Drag((2, 2), (2, 1.7f), (2, 1));
        Assert.Equal("xxb/aaa/cde", board.Rows);
        board.Seconds(1);
        Assert.Empty(board.Matches);
        board.Touch(TouchPhase.Ended, 2, 1);
        board.Seconds(.5);
        Assert.Equal(["a3"], board.Matches);

        // The cell below the held tile stays empty (.). Once the tile is dropped, it falls, and a new one (*) takes its place.
        using var column = new TestBoard("a", "b");
        column.Drag((0, 1), (0, 1.2f));
        column[0, 0].DestroyTile();
        column.Seconds(1);
        Assert.Equal("a/.", column.Rows);
        column.Touch(TouchPhase.Ended, 0, 1.2f);
        column.Step(2);
        Assert.Equal("*/a", column.Rows);
    }

    [Fact]
    public void A_tile_that_replaces_the_held_one_is_not_matched_while_the_finger_is_down()
    {
        using var board = new TestBoard("xaa", "cde");
        board.Drag((0, 0), (0, .2f), (0, 1));
        board.Replace(0, 1, 'a');
        board.Touch(TouchPhase.Moved, .1f, 1);
        board.Board.MatchTiles();
        board.Step(5);
        Assert.Equal("aaa/xde", board.Rows);
        Assert.Empty(board.Matches);
    }

    [Fact]
    public void A_dragged_tile_stops_at_a_locked_cell_and_moves_on_once_it_is_unlocked()
    {
        using var board = new TestBoard("abcd");
        var cellLock = board[2, 0].CreateCellMovementLockLens();
        board.Drag((0, 0), (.2f, 0), (3, 0));
        Assert.Equal("bacd", board.Rows);
        Assert.True(board[1, 0].Selected);

        cellLock.Finish();
        board.Step();
        Assert.Equal("bcda", board.Rows);
    }

    [Fact]
    public void A_finger_cannot_move_a_tile_that_another_finger_holds()
    {
        using var board = new TestBoard("abcd");
        board.Drag((2, 0), (2, .2f));
        board.Touch(TouchPhase.Began, 0, 0, finger: 1);
        board.Touch(TouchPhase.Moved, .2f, 0, finger: 1);
        board.Touch(TouchPhase.Moved, 3, 0, finger: 1);
        Assert.Equal("bacd", board.Rows);
        // The first finger still holds its tile.
        board.Touch(TouchPhase.Moved, 3, 0);
        Assert.Equal("badc", board.Rows);
    }

    [Fact]
    public void A_tap_resolves_the_promises_for_the_start_and_end_of_a_touch()
    {
        using var board = new TestBoard("ab");
        var touchStarted = board.DragHandler.RequestTouchStartedPromise();
        board.Touch(TouchPhase.Began, 1, 0);
        board.Step();
        Assert.True(touchStarted.IsResolved());
        var touchDone = board.DragHandler.RequestTouchDonePromise();
        Assert.Same(touchDone, board.DragHandler.RequestTouchDonePromise());
        board.Touch(TouchPhase.Ended, 1, 0);
        board.Step();
        Assert.True(touchDone.IsResolved());
    }

    [Fact]
    public void Disabling_interaction_drops_the_held_tile_and_the_finger_can_grab_another_one_later()
    {
        using var board = new TestBoard("abcd");
        var drops = new List<CellDroppedReason>();
        board.DragHandler.CellDroppedHandler += (_, reason) => drops.Add(reason);
        board.Drag((0, 0), (.2f, 0), (1, 0));
        var disabledInteraction = board.DragHandler.RequestDisableInteractionLens();
        // The tile can fall again, because it is no longer held.
        Assert.True(board[1, 0].CellTile!.Cascadable);
        board.Touch(TouchPhase.Moved, 2, 0);
        Assert.Equal("bacd", board.Rows);

        disabledInteraction.Finish();
        board.Touch(TouchPhase.Moved, 2.1f, 0);
        board.Touch(TouchPhase.Moved, 3, 0);
        // The finger is lifted beyond the edge of the board.
        board.Touch(TouchPhase.Ended, 9, 9);
        Assert.Equal("badc", board.Rows);
        Assert.Equal([CellDroppedReason.ForcedEnd, CellDroppedReason.UserEnd], drops);
    }

    [Fact]
    public void A_handler_of_a_dropped_tile_may_disable_interaction()
    {
        using var board = new TestBoard("abcd");
        Lens? disabledInteraction = null;
        board.DragHandler.CellDroppedHandler += (_, _) => disabledInteraction ??= board.DragHandler.RequestDisableInteractionLens();
        board.Drag((0, 0), (.2f, 0));
        // The held tile is gone, and so counts as dropped.
        board.Replace(0, 0, 'z');
        board.Step();
        Assert.False(board.DragHandler.touchManager.TouchExist());
    }

    /// <summary>Calls back once for each search for matches, and finds none.</summary>
    sealed class SearchListener(Action onSearch) : IMatchLogic
    {
        public CellMatchInformation CheckMatch(Cell cell, Grid grid, ITileMatchComparison tileMatchComparison)
        {
            // A search checks every cell.
            if (cell.CellCoordinate == GridCoordinate.zero) onSearch();
            return CellMatchInformation.None;
        }
    }
}
