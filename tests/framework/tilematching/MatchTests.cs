using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Framework.Tests.TileMatching;

public class MatchTests
{
    [Theory]
    [InlineData("aab/bba", "")]
    [InlineData("abc/aaa/cba", "a3")]
    [InlineData("aaaaa", "a5")]
    [InlineData("axx/ayx/aaa", "a5")]              // an L counts its corner once
    [InlineData("aaa/bbb", "b3 a3")]               // columns from the left, each from the bottom up
    [InlineData("aa#a", "")]
    public void One_event_tells_all_matches_by_kind(string rows, string expected)
    {
        using var board = new TestBoard(rows.Split('/'));
        board.Board.MatchTiles();
        board.Board.MatchTiles();
        board.Step();
        Assert.Equal(expected, string.Join('|', board.Matches));
        board.Step(5);
        Assert.Equal(expected.Split(' ', StringSplitOptions.RemoveEmptyEntries).Sum(static kind => kind[1] - '0'), board.Consumed.Count);
    }

    [Fact]
    public void Kinds_that_share_their_text_are_counted_apart()
    {
        using var board = new TestBoard("aaabbb");
        board.KindOf('b').ID = "a";
        board.Board.MatchTiles();
        board.Step();
        Assert.Equal(["a3 a3"], board.Matches);
    }

    [Fact]
    public void Tiles_begin_their_match_after_the_event_and_then_their_neighbours_hear_of_it()
    {
        using var board = new TestBoard("xay", "bbb");
        bool hasBegun = true;
        int heard = 0;
        foreach (var cell in board.Board.Grid.GameBoard) cell.CellTile!.OnAdjacentMatchHandler += _ => heard++;
        board.Board.OnMatchHandler += (cells, _) => hasBegun = cells.Any(static cell => cell.CellTile!.MatchInProgress);
        board.Board.MatchTiles();
        board.Step();
        Assert.False(hasBegun);
        Assert.Equal(3, heard);
    }

    [Fact]
    public void Tiles_that_are_locked_or_under_way_cut_a_run()
    {
        using var board = new TestBoard("aaaa");
        var hold = board[1, 0].CellTile!.RequestLockMatchLens();
        board.Board.PerformStandardMatch();
        hold.Finish();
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
    public void A_pattern_matches_where_all_its_cells_are_alike()
    {
        var square = new GridCellPattern { data = new(2, 2) };
        Array.Fill(square.data.Grid, GridCellType.valid);
        using var board = new TestBoard("xaa", "yaa");
        board.Board.ClearMatchers();
        board.Board.InstallMatcher(new CellMatchGrid(square));
        board.Board.PerformStandardMatch();
        Assert.Equal(["a4"], board.Matches);
    }
}
