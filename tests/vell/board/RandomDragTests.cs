using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;

namespace Vell.Tests.Board;

/// <summary>The environment variable VELL_BOARD_DRAGS sets how many drags are made on each board.</summary>
public class RandomDragTests
{
    static readonly int drags = int.TryParse(Environment.GetEnvironmentVariable("VELL_BOARD_DRAGS"), out int count) ? count : 63;

    /// <param name="shape">The rows of the board, where o is a cell and # a hole. Empty for the usual board.</param>
    [Theory]
    [InlineData("", 60)]
    [InlineData("", 20)]
    [InlineData("oooooooo/oooooooo/oooooooo/oooooooo/oooooooo/oooooooo/oooooooo/oooooooo", 60)]
    [InlineData("oooo/oooo/oooo/oooo", 20)]
    [InlineData("ooooooo/oo#o#oo/ooooooo/o#ooo#o/ooooooo/#ooooo#", 60)]
    [InlineData("ooooooo/oo#o#oo/ooooooo/o#ooo#o/ooooooo/#ooooo#", 20)]
    [InlineData("ooo/ooo/#o#/ooo/ooo", 60)]
    [InlineData("oo/oo/oo/oo/oo/oo/oo/oo", 20)]
    public void After_random_drags_the_board_settles_with_a_tile_in_every_cell_and_no_match_left(string shape, int framesPerSecond)
    {
        using var board = new TestBattleBoard(shape, framesPerSecond);
        var fingers = new RandomFingers(board, framesPerSecond);
        // With fewer kinds of tiles there are more matches.
        board.Tiles.SystemTiles.RemoveRange(4, 3);
        board.Manager.PopulateGrid(new(board.Manager.GridWidth, board.Manager.GridHeight));
        board.Grid.MatchTiles();
        int moves = 0, matches = 0;
        board.Grid.OnTileMovedHandler += _ => moves++;
        board.Grid.OnMatchHandler += (_, _) => matches++;
        fingers.CheckSettledBoard("at the start");
        for (int i = 0; i < drags; i++) fingers.CheckSettledBoard($"after drag {i}: {fingers.DragSomewhere()}");
        Assert.True(moves > drags && matches > drags / 30, $"{moves} moves and {matches} matches are too few");
    }

    sealed class RandomFingers(TestBattleBoard board, int framesPerSecond)
    {
        /// <summary>In seconds.</summary>
        const float LongestCascade = 60;

        readonly Random random = new(7);
        readonly GridBehaviour grid = board.Grid;

        /// <summary>Drags one or two fingers along a random path: over holes, off the board, too fast, or while tiles still fall. Returns the path.</summary>
        public string DragSomewhere()
        {
            int fingerCount = random.Next(4) == 0 ? 2 : 1;
            var positions = new Vector2[fingerCount];
            for (int i = 0; i < fingerCount; i++) positions[i] = GetRandomPosition();
            string path = string.Join(' ', positions);
            board.Touch(TouchPhase.Began, positions);
            for (int steps = random.Next(1, 12); steps > 0; steps--)
            {
                for (int i = 0; i < fingerCount; i++) positions[i] = random.Next(3) == 0 ? GetRandomPosition() : positions[i] + GetRandomStep();
                path += " - " + string.Join(' ', positions);
                board.Touch(TouchPhase.Moved, positions);
                if (random.Next(3) == 0) board.RunFrames(random.Next(30));
            }
            board.Touch(TouchPhase.Ended, positions);
            if (random.Next(3) == 0) board.RunFrames(random.Next(20));
            return path;
        }

        /// <summary>Waits until the board has settled, and checks every cell.</summary>
        /// <param name="moment">Describes in messages when the board was checked.</param>
        public void CheckSettledBoard(string moment)
        {
            // Waits at least half a second, because the board only begins to move after the drag.
            for (double seconds = 0; !grid.BoardIsSettled || seconds < .5; seconds += 1d / framesPerSecond)
            {
                if (seconds > LongestCascade) Assert.Fail($"The board does not settle {moment}");
                board.RunFrames(1);
            }
            var tiles = new HashSet<Tile>();
            foreach (var cell in grid.Grid.GameBoard)
            {
                if (cell.CellType == CellType.block) continue;
                Assert.True(cell.CellTile.IsAlive(), $"{cell} is empty {moment}");
                Assert.True(tiles.Add(cell.CellTile), $"{cell} holds a tile of another cell {moment}");
                Assert.True(cell.CellTile.Transform.Parent == cell.Transform && cell.CellTile.Transform.LocalPosition.Length() < 1e-5f,
                    $"The tile of {cell} lies elsewhere {moment}");
                Assert.True(cell.CellTile.Movable && cell.CellTile.Matchable && cell.CellTile.Cascadable && !cell.Selected,
                    $"The tile of {cell} is still held {moment}");
                foreach (var matcher in grid.GridMatchers)
                    Assert.False(matcher.CheckMatch(cell, grid.Grid, new TileComparison()).HasMatch, $"A match is left at {cell} {moment}");
            }
        }

        /// <summary>Returns a position on the board or just outside it, measured in cells.</summary>
        Vector2 GetRandomPosition() => new((float)random.NextDouble() * (grid.Width + 1) - 1, (float)random.NextDouble() * (grid.Height + 1) - 1);
        Vector2 GetRandomStep() => new(random.Next(-1, 2), random.Next(-1, 2));
    }
}
