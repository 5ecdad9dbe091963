using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Framework.Tests.TileMatching;

/// <summary>
/// Boards are written row by row from the top, where # is a hole, and matches as the kind of tile with the number of its tiles: "a3" is a match of three.
/// </summary>
public class MatchTests
{
    [Theory]
    [InlineData("aab/bba", "")]
    [InlineData("abc/aaa/cba", "a3")]
    [InlineData("aaaaa", "a5")]
    [InlineData("axx/ayx/aaa", "a5")]              // an L counts its corner once
    [InlineData("aaa/bbb", "b3 a3")]               // cells are searched column by column from the left, each from the bottom up
    [InlineData("aa#a", "")]
    public void One_event_reports_all_matches_by_kind_of_tile(string rows, string expected)
    {
        using var board = new TestBoard(rows.Split('/'));
        // Two requests in one frame lead to one search.
        board.Board.MatchTiles();
        board.Board.MatchTiles();
        board.Step();
        Assert.Equal(expected, string.Join('|', board.Matches));
        board.Step(5);
        int matchedTileCount = expected.Split(' ', StringSplitOptions.RemoveEmptyEntries).Sum(static match => int.Parse(match[1..]));
        Assert.Equal(matchedTileCount, board.Consumed.Count);
    }

    [Fact]
    public void Kinds_of_tiles_with_the_same_ID_text_are_counted_separately()
    {
        using var board = new TestBoard("aaabbb");
        board.KindOf('b').ID = "a";
        board.Board.MatchTiles();
        board.Step();
        Assert.Equal(["a3 a3"], board.Matches);
    }

    [Fact]
    public void Tiles_start_their_match_after_the_match_event_and_then_notify_their_neighbours()
    {
        using var board = new TestBoard("xay", "bbb");
        bool hasBegunAtEvent = true;
        int notificationCount = 0;
        foreach (var cell in board.Board.Grid.GameBoard) cell.CellTile!.OnAdjacentMatchHandler += _ => notificationCount++;
        board.Board.OnMatchHandler += (cells, _) => hasBegunAtEvent = cells.Any(static cell => cell.CellTile!.MatchInProgress);
        board.Board.MatchTiles();
        board.Step();
        Assert.False(hasBegunAtEvent);
        // The tiles of the upper row.
        Assert.Equal(3, notificationCount);
    }

    [Fact]
    public void Locked_and_moving_tiles_interrupt_a_match()
    {
        // The second tile is locked, then its cell, and then it is still on its way there. That leaves two tiles beside each other.
        using var board = new TestBoard("aaaa");
        var tileLock = board[1, 0].CellTile!.RequestLockMatchLens();
        board.Board.PerformStandardMatch();
        tileLock.Finish();
        var cellLock = board[1, 0].CreateCellMatchLockLens();
        board.Board.PerformStandardMatch();
        cellLock.Finish();
        board[1, 0].ChangeState(CellState.recieving);
        board.Board.PerformStandardMatch();
        Assert.Empty(board.Matches);

        board[1, 0].ChangeState(CellState.idle);
        board.Board.PerformStandardMatch();
        Assert.Equal(["a4"], board.Matches);
    }

    [Fact]
    public void A_pattern_matches_where_all_its_cells_have_the_same_kind_of_tile()
    {
        // A square of 2 x 2 cells.
        var square = new GridCellPattern { data = new(2, 2) };
        Array.Fill(square.data.Grid, GridCellType.valid);
        using var board = new TestBoard("xaa", "yaa");
        board.Board.ClearMatchers();
        board.Board.InstallMatcher(new CellMatchGrid(square));
        board.Board.PerformStandardMatch();
        Assert.Equal(["a4"], board.Matches);
    }
}
