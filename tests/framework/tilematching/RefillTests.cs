using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Framework.Tests.TileMatching;

/// <summary>
/// Boards are written row by row from the top, with # for a hole, . for an empty cell and * for a new tile. Cells are given as [column, row] from
/// the lower left one.
/// </summary>
public class RefillTests
{
    [Fact]
    public void A_gap_travels_up_its_column_within_one_frame()
    {
        using var board = new TestBoard("a", "b", "c", "d");
        board[0, 0].DestroyTile();
        board.Step();
        Assert.Equal("*/a/b/c", board.Rows);

        // The new tile comes in from above the board.
        var topCell = board[0, 3];
        Assert.InRange(topCell.CellTile!.Transform.Position.Y, topCell.Transform.Position.Y + .5f, topCell.Transform.Position.Y + 1);
        board.Seconds(.1);
        Assert.Equal(topCell.Transform.Position, topCell.CellTile!.Transform.Position);
        Assert.Equal(CellState.recieved, topCell.CellState);
    }

    [Fact]
    public void Tiles_fall_in_from_the_side_only_where_the_way_from_above_is_blocked()
    {
        using var board = new TestBoard("a#c", "def");
        board[1, 0].DestroyTile();
        board.Step();
        // From the left or from the right. The cell where the tile came from may have a new one already.
        Assert.Contains(board.Rows, new[] { "*#c/daf", "a#*/dcf", ".#c/daf", "a#./dcf" });

        using var openBoard = new TestBoard("abc", "def");
        openBoard[1, 0].DestroyTile();
        openBoard[1, 1].DestroyTile();
        openBoard.Step();
        Assert.Equal("a*c/d.f", openBoard.Rows);     // the empty cell above gets a tile first
        openBoard.Seconds(.5);
        Assert.Equal("a*c/d*f", openBoard.Rows);
    }

    [Fact]
    public void Tiles_fall_in_from_the_left_and_from_the_right_in_turn()
    {
        using var board = new TestBoard("a#c", "def");
        var logic = new GridCascadeLogic(CascadeDirection.Down);
        var sourceColumns = Enumerable.Range(0, 3).Select(_ => logic.GetNextCascade(board[1, 0], board.Board).GridCoord.x);
        Assert.Equal([0, 2, 0], sourceColumns);

        // If tiles fall upwards, a new one comes in from below the board.
        logic.ChangeDirection(CascadeDirection.Up);
        Assert.Equal(new(GridCoord: new(1, -1), Spawn: true, Valid: true), logic.GetNextCascade(board[1, 0], board.Board));
    }

    [Fact]
    public void A_frozen_board_does_not_refill_and_looks_for_matches_when_it_is_released()
    {
        using var board = new TestBoard("x", "a", "a", "a");
        var freeze = board.Board.FreezeGrid();
        board[0, 3].DestroyTile();
        board.Board.MatchTiles();
        board.Seconds(.5);
        Assert.Equal("./a/a/a", board.Rows);
        Assert.Empty(board.Matches);

        freeze.Finish();
        Assert.Equal(["a3"], board.Matches);
        board.Seconds(2);
        Assert.Equal("*/*/*/*", board.Rows);
        Assert.True(board.Board.BoardIsSettled);
    }

    [Fact]
    public void Falling_tiles_are_matched_shortly_after_they_have_landed()
    {
        using var board = new TestBoard("a", "b", "a", "a");
        Assert.True(board.Board.BoardSettled().IsResolved());
        var boardMoved = board.Board.BoardMoved();
        board[0, 2].DestroyTile();
        board.Seconds(.25);
        Assert.True(boardMoved.IsResolved());
        Assert.Empty(board.Matches);
        board.Seconds(.1);
        Assert.Equal(["a3"], board.Matches);
    }
}
