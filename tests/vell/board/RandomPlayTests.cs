/*
 * Plays random drags on boards of several shapes and frame rates, and checks after each one that
 * the board has come to rest whole. The test refills the board with fewer kinds, then alternates
 * between DragSomewhere, which moves the fingers and returns their path, and CheckRest, which
 * waits and inspects each cell. The path becomes part of the failure messages, so a broken board
 * can be traced to its drag. Both methods work on the same board, so each drag starts from what
 * the last one left.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;

namespace Vell.Tests.Board;

/// <summary>VELL_BOARD_DRAGS sets how many drags are played on each board.</summary>
public class RandomPlayTests
{
    /// <summary>
    /// Falls back to 63 if the variable is unset or isn't a whole number.
    /// </summary>
    static readonly int drags = int.TryParse(Environment.GetEnvironmentVariable("VELL_BOARD_DRAGS"), out int wished) ? wished : 63;

    [Theory]
    [InlineData("", 60)]
    [InlineData("", 20)]
    [InlineData("oooooooo/oooooooo/oooooooo/oooooooo/oooooooo/oooooooo/oooooooo/oooooooo", 60)]
    [InlineData("oooo/oooo/oooo/oooo", 20)]
    [InlineData("ooooooo/oo#o#oo/ooooooo/o#ooo#o/ooooooo/#ooooo#", 60)]
    [InlineData("ooooooo/oo#o#oo/ooooooo/o#ooo#o/ooooooo/#ooooo#", 20)]
    [InlineData("ooo/ooo/#o#/ooo/ooo", 60)]
    [InlineData("oo/oo/oo/oo/oo/oo/oo/oo", 20)]
    public void After_any_drag_the_board_comes_to_rest_whole(string shape, int framesPerSecond)
    {
        using var board = new TestBattleBoard(shape, framesPerSecond);
        var player = new RandomPlayer(board, framesPerSecond);
        // Few kinds match more often.
        board.Tiles.SystemTiles.RemoveRange(4, 3);
        // The board was first filled with all the kinds, so it must be filled again after the list
        // is cut.
        board.Manager.PopulateGrid(new(board.Manager.GridWidth, board.Manager.GridHeight));
        board.Grid.MatchTiles();
        int moves = 0, matches = 0;
        board.Grid.OnTileMovedHandler += _ => moves++;
        board.Grid.OnMatchHandler += (_, _) => matches++;
        player.CheckRest("at the start");
        // The message is built before CheckRest is entered, so the drag is over by the time the
        // check begins.
        for (int i = 0; i < drags; i++) player.CheckRest($"after drag {i}: {player.DragSomewhere()}");
        // Guards against drags that hardly touch the tiles. For 63 drags it takes at least 64
        // moves and 3 matches, since 63 / 30 is 2 in whole numbers.
        Assert.True(moves > drags && matches > drags / 30, $"{moves} moves and {matches} matches are too few");
    }

    sealed class RandomPlayer(TestBattleBoard board, int framesPerSecond)
    {
        /// <summary>
        /// In simulated seconds, added up frame by frame.
        /// </summary>
        const float LongestCascade = 60;

        /// <summary>
        /// The fixed seed gives the same sequence of random numbers in each run, so a failure can
        /// be repeated.
        /// </summary>
        readonly Random random = new(7);
        readonly GridBehaviour grid = board.Grid;

        /// <summary>One or two fingers on ways of any kind: over holes, off the board, too fast, while tiles still fall.</summary>
        public string DragSomewhere()
        {
            // One drag in four uses two fingers.
            int fingers = random.Next(4) == 0 ? 2 : 1;
            var places = new Vector2[fingers];
            for (int i = 0; i < fingers; i++) places[i] = Somewhere();
            string way = string.Join(' ', places);
            board.Touch(TouchPhase.Began, places);
            for (int steps = random.Next(1, 12); steps > 0; steps--)
            {
                // One time in three the finger jumps to a new place. Otherwise it moves by at most
                // one cell along each axis.
                for (int i = 0; i < fingers; i++) places[i] = random.Next(3) == 0 ? Somewhere() : places[i] + Step();
                way += " - " + string.Join(' ', places);
                board.Touch(TouchPhase.Moved, places);
                if (random.Next(3) == 0) board.Wait(random.Next(30));
            }
            board.Touch(TouchPhase.Ended, places);
            if (random.Next(3) == 0) board.Wait(random.Next(20));
            return way;
        }

        public void CheckRest(string when)
        {
            // The board can still count as settled right after a drag, so at least half a second
            // passes, which is about 30 frames at 60 per second.
            for (double waited = 0; !grid.BoardIsSettled || waited < .5; waited += 1d / framesPerSecond)
            {
                if (waited > LongestCascade) Assert.Fail($"The board does not settle {when}");
                board.Wait(1);
            }
            var seen = new HashSet<Tile>();
            foreach (var cell in grid.Grid.GameBoard)
            {
                if (cell.CellType == CellType.block) continue;
                Assert.True(cell.CellTile.IsAlive(), $"{cell} is empty {when}");
                // Add returns false for a tile that an earlier cell already holds.
                Assert.True(seen.Add(cell.CellTile), $"{cell} holds a tile of another cell {when}");
                Assert.True(cell.CellTile.Transform.Parent == cell.Transform && cell.CellTile.Transform.LocalPosition.Length() < 1e-5f,
                    $"The tile of {cell} lies elsewhere {when}");
                Assert.True(cell.CellTile.Movable && cell.CellTile.Matchable && cell.CellTile.Cascadable && !cell.Selected,
                    $"The tile of {cell} is still held {when}");
                foreach (var matcher in grid.GridMatchers)
                    Assert.False(matcher.CheckMatch(cell, grid.Grid, new TileComparison()).HasMatch, $"A match is left at {cell} {when}");
            }
        }

        /// <summary>
        /// On a board 7 cells wide, x runs from -1 to 7 while the centres lie at 0 to 6, so a
        /// finger can miss the board on any side.
        /// </summary>
        Vector2 Somewhere() => new((float)random.NextDouble() * (grid.Width + 1) - 1, (float)random.NextDouble() * (grid.Height + 1) - 1);
        /// <summary>
        /// The upper bound is exclusive, so each axis gets -1, 0 or 1, and the finger may also stay
        /// where it is.
        /// </summary>
        Vector2 Step() => new(random.Next(-1, 2), random.Next(-1, 2));
    }
}
