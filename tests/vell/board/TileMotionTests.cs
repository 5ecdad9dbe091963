using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;

namespace Vell.Tests.Board;

public class TileMotionTests
{
    [Fact]
    public void The_touched_tile_moves_with_the_finger_in_the_same_frame()
    {
        using var board = new TestBattleBoard();
        var look = ((MatchTile)board.Grid.GetCell(2, 2)!.CellTile!).Look!;
        var (from, rest) = (new Vector2(2.2f, 2), look.PicturePosition);
        board.Touch(TouchPhase.Began, from);
        // The first step is too short to begin a drag.
        for (int i = 1; i <= 12; i++)
        {
            board.Touch(TouchPhase.Moved, from + new Vector2(0, .05f * i));
            if (i is 1 or 12) Assert.Equal(.05f * i, (look.PicturePosition.Y - rest.Y) / board.Grid.LocalSpacing, .005f);
        }
    }

    [Fact]
    public void A_tile_that_went_in_the_dark_comes_back_in_the_light()
    {
        using var board = new TestBattleBoard();
        board.Manager.ReplaceTile(board.Kinds[^1], board.Grid.GetCell(2, 2)!.CellCoordinate);
        var look = ((MatchTile)board.Grid.GetCell(2, 2)!.CellTile!).Look!;
        var dark = board.Scene.Find<TileDarkenManager>()!.RequestLens([TileTags.alienType]);
        board.Wait(60);
        Assert.True(look.body.Color.R < .5f);

        look.Object.SetActive(false);
        dark.Finish();
        look.Object.SetActive(true);
        board.Wait(60);
        Assert.Equal(1, look.body.Color.R);
    }

    [Fact]
    public void Larger_matches_and_later_ones_of_a_cascade_burst_more_grandly()
    {
        using var board = new TestBattleBoard();
        float three = Match(3, row: 0), five = Match(5, row: 2), next = Match(3, row: 4);
        Assert.True(three < next && next < five);

        float Match(int length, int row)
        {
            var kind = board.Kinds[0];
            Cell[] cells = [.. Enumerable.Range(0, length).Select(x => board.Grid.GetCell(x, row)!)];
            foreach (var cell in cells) board.Manager.ReplaceTile(kind, cell.CellCoordinate);
            var look = ((MatchTile)cells[0].CellTile!).Look!;
            board.Grid.ForceMatch(cells);
            return look.Power;
        }
    }
}
