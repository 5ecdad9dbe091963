using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;

namespace Vell.Tests.Board;

/// <summary>VELL_BOARD_DRAGS sets how many drags are played on each board.</summary>
public class RandomDragTests
{
    static readonly int drags = int.TryParse(Environment.GetEnvironmentVariable("VELL_BOARD_DRAGS"), out int count) ? count : 63;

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
        var player = new RandomPlayer(board, framesPerSecond);
        // With fewer kinds of tiles there are more matches.
        board.Tiles.SystemTiles.RemoveRange(4, 3);
        board.Manager.PopulateGrid(new(board.Manager.GridWidth, board.Manager.GridHeight));
        board.Grid.MatchTiles();
        int moves = 0, matches = 0;
        board.Grid.OnTileMovedHandler += _ => moves++;
        board.Grid.OnMatchHandler += (_, _) => matches++;
        player.CheckRest("at the start");
        for (int i = 0; i < drags; i++) player.CheckRest($"after drag {i}: {player.DragSomewhere()}");
        Assert.True(moves > drags && matches > drags / 30, $"{moves} moves and {matches} matches are too few");
    }

    sealed class RandomPlayer(TestBattleBoard board, int framesPerSecond)
    {
        const float LongestCascade = 60;

        readonly Random random = new(7);
        readonly GridBehaviour grid = board.Grid;

        /// <summary>Drags one or two fingers along a random path: over holes, off the board, too fast, or while tiles still fall. Returns the path.</summary>
        public string DragSomewhere()
        {
            int fingers = random.Next(4) == 0 ? 2 : 1;
            var places = new Vector2[fingers];
            for (int i = 0; i < fingers; i++) places[i] = Somewhere();
            string path = string.Join(' ', places);
            board.Touch(TouchPhase.Began, places);
            for (int steps = random.Next(1, 12); steps > 0; steps--)
            {
                for (int i = 0; i < fingers; i++) places[i] = random.Next(3) == 0 ? Somewhere() : places[i] + Step();
                path += " - " + string.Join(' ', places);
                board.Touch(TouchPhase.Moved, places);
                if (random.Next(3) == 0) board.Wait(random.Next(30));
            }
            board.Touch(TouchPhase.Ended, places);
            if (random.Next(3) == 0) board.Wait(random.Next(20));
            return path;
        }

        public void CheckRest(string moment)
        {
            for (double seconds = 0; !grid.BoardIsSettled || seconds < .5; seconds += 1d / framesPerSecond)
            {
                if (seconds > LongestCascade) Assert.Fail($"The board does not settle {moment}");
                board.Wait(1);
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

        Vector2 Somewhere() => new((float)random.NextDouble() * (grid.Width + 1) - 1, (float)random.NextDouble() * (grid.Height + 1) - 1);
        Vector2 Step() => new(random.Next(-1, 2), random.Next(-1, 2));
    }
}
