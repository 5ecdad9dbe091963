/*
 * Checks how the tiles' pictures move, darken and burst on a battle board that the tests advance
 * frame by frame. Each test makes a TestBattleBoard of its own, changes it by touches or by
 * destroying and replacing tiles, and then reads the Look of a MatchTile. PicturePosition is where
 * the tile is drawn, which can differ from the position of its cell while the tile is dragged or
 * falls.
 */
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
        var (start, restPosition) = (new Vector2(2.2f, 2), look.PicturePosition);
        // In cells. The first step is too short to begin a drag, the last one ends in the next cell.
        const float StepLength = .05f;
        const int Steps = 12;
        board.Touch(TouchPhase.Began, start);
        for (int step = 1; step <= Steps; step++)
        {
            board.Touch(TouchPhase.Moved, start + new Vector2(0, StepLength * step));
            // Compares only .05 and 12 * .05 = .6 of a cell. Dividing by the spacing turns the
            // picture's way into cells.
            if (step is 1 or Steps) Assert.Equal(StepLength * step, (look.PicturePosition.Y - restPosition.Y) / board.Grid.LocalSpacing, .005f);
        }
    }

    [Theory]
    [InlineData(30)]
    [InlineData(72)]
    public void The_tiles_of_a_refilled_column_fall_faster_and_faster_without_overlapping(int framesPerSecond)
    {
        using var board = new TestBattleBoard(framesPerSecond: framesPerSecond);
        Cell[] column = [.. Enumerable.Range(0, board.Grid.Height).Select(y => board.Grid.GetCell(0, y)!)];
        var look = ((MatchTile)column[3].CellTile!).Look!;
        // Row 0 is the lowest, so the tile of row 3 now has three cells to fall. Its look was
        // taken before, because the tile changes its cell on the way.
        foreach (var cell in column[..3]) cell.DestroyTile();
        float height = look.PicturePosition.Y, speed = 0;
        for (board.RunFrames(1); look.PicturePosition.Y > column[0].Transform.Position.Y; board.RunFrames(1))
        {
            float newSpeed = height - look.PicturePosition.Y;
            // The speed is the way fallen in one frame. The tolerance also lets a speed pass that
            // stays the same.
            Assert.True(newSpeed > speed - .0001f);
            (height, speed) = (look.PicturePosition.Y, newSpeed);

            // Cells without a tile are left out, so neighbours in this array are neighbouring
            // tiles from bottom to top, even across a gap.
            float[] heights = [.. column.Select(static cell => cell.CellTile).OfType<MatchTile>().Select(static tile => tile.Look!.PicturePosition.Y)];
            for (int i = 1; i < heights.Length; i++) Assert.True(heights[i] - heights[i - 1] > board.Grid.LocalSpacing * .99f);
        }
    }

    [Fact]
    public void A_new_tile_enters_from_above_even_while_the_one_below_is_still_landing()
    {
        using var board = new TestBattleBoard();
        var top = board.Grid.GetCell(0, board.Grid.Height - 1)!;
        board.Grid.GetCell(0, 0)!.DestroyTile();
        // Runs a frame before it first asks, so that the loop can't end before the refill has
        // reached the top cell.
        do board.RunFrames(1);
        while (top.IsBusy());
        top.DestroyTile();
        board.RunFrames(1);
        Assert.True(((MatchTile)top.CellTile!).Look!.PicturePosition.Y >= top.CellTile!.Transform.Position.Y);
    }

    [Fact]
    public void A_darkened_tile_is_bright_again_if_the_darkness_ended_while_it_was_inactive()
    {
        using var board = new TestBattleBoard();
        // The last kind is the one with the tag of the alien's type, which the lens darkens.
        board.Manager.ReplaceTile(board.Kinds[^1], board.Grid.GetCell(2, 2)!.CellCoordinate);
        var look = ((MatchTile)board.Grid.GetCell(2, 2)!.CellTile!).Look!;
        var darkLens = board.Scene.Find<TileDarkenManager>()!.RequestLens([TileTags.alienType]);
        board.RunFrames(60);
        // Without this check, a tile that never became dark would pass the test too.
        Assert.True(look.body.Color.R < .5f);

        look.Object.SetActive(false);
        darkLens.Finish();
        look.Object.SetActive(true);
        board.RunFrames(60);
        Assert.Equal(1, look.body.Color.R);
    }

    [Fact]
    public void Larger_matches_and_later_matches_of_a_cascade_burst_with_more_power()
    {
        using var board = new TestBattleBoard();
        // The matches are made from left to right, each in a row of its own, so the second match
        // of three is the third of the cascade.
        float powerOfThree = MatchAndGetPower(3, row: 0), powerOfFive = MatchAndGetPower(5, row: 2), powerOfLaterThree = MatchAndGetPower(3, row: 4);
        Assert.True(powerOfThree < powerOfLaterThree && powerOfLaterThree < powerOfFive);

        float MatchAndGetPower(int length, int row)
        {
            var kind = board.Kinds[0];
            Cell[] cells = [.. Enumerable.Range(0, length).Select(x => board.Grid.GetCell(x, row)!)];
            foreach (var cell in cells) board.Manager.ReplaceTile(kind, cell.CellCoordinate);
            // Taken before the match, so that the power is that of the matched tile, whatever the
            // cell holds afterwards.
            var look = ((MatchTile)cells[0].CellTile!).Look!;
            board.Grid.ForceMatch(cells);
            return look.Power;
        }
    }
}
