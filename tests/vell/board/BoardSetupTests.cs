/*
 * Checks how MatchGridManager fills the board, how a pattern or the screen sets the size of its
 * cells, and how tiles are replaced or removed by tag. Tests that must first change the kinds, the
 * screen or the pattern pass isFilled: false, so that no cells exist until they call
 * InitializeGrid themselves. The others start from the board that TestBattleBoard has already
 * filled.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.Game.Board;

namespace Vell.Tests.Board;

public class BoardSetupTests
{
    [Fact]
    public void No_tile_of_a_new_board_has_a_neighbour_of_the_same_kind()
    {
        const int Size = 8;
        // Builds eight rows of eight cells, joined by slashes, so the board has no holes.
        using var board = new TestBattleBoard(string.Join('/', Enumerable.Repeat(new string('o', Size), Size)));
        // The first round checks the board as it was set up, and the later rounds check what
        // PopulateGrid has made of it.
        for (int fill = 0; fill < 20; fill++)
        {
            foreach (var cell in board.Grid.Grid.GameBoard)
                foreach (var neighbour in board.Grid.GetAdjacentCells(cell))
                    Assert.NotSame(cell.CellTile!.TileID, neighbour.CellTile!.TileID);
            board.Manager.PopulateGrid(new(Size, Size));
        }
    }

    [Fact]
    public void A_board_with_only_two_kinds_of_tiles_is_still_filled_completely()
    {
        using var board = new TestBattleBoard(isFilled: false);
        // Keeps the first two of the seven kinds.
        board.Tiles.SystemTiles.RemoveRange(2, 5);
        board.Manager.InitializeGrid(tilePattern: null);
        Assert.All(board.Grid.Grid.GameBoard.Cast<Cell>(), static cell => Assert.True(cell.HasTile()));
    }

    /// <summary>
    /// With a spacing of 1, the expected width is the share itself: 1 at a height of 1.78 times the
    /// width, and 1 * .9 at 2.17 times.
    /// </summary>
    [Theory]
    [InlineData(900, 1600, 1)]
    [InlineData(900, 1950, .9f)]
    public void The_cells_of_the_board_are_narrower_on_tall_screens(int width, int height, float expectedWidth)
    {
        using var board = new TestBattleBoard(isFilled: false);
        board.Test.World.Screen = new(width, height);
        (board.Manager.spacing, board.Manager.tallScreenShare) = (1, .9f);
        board.Manager.InitializeGrid(tilePattern: null);
        Assert.Equal(expectedWidth, board.Grid.LocalSpacing);
        Assert.Equal(expectedWidth, board.Grid.GetCell(0, 0)!.CellTile!.Transform.LocalScale.X);
    }

    [Theory]
    [InlineData(562, 1101)]
    [InlineData(608, 1080)]   // a monitor's full height
    public void Tiles_fill_their_cells_on_every_screen(int width, int height)
    {
        using var board = new TestBattleBoard(isFilled: false);
        board.Test.World.Screen = new(width, height);
        board.Manager.InitializeGrid(tilePattern: null);
        var tile = ((MatchTile)board.Grid.GetCell(0, 0)!.CellTile!).Look!.body;
        // Pixels divided by pixels per unit give the width of the sprite in units, and the spacing
        // turns that into a share of the cell. Above 1, neighbours would overlap.
        Assert.InRange(tile.Sprite!.Size.X / tile.PixelsPerUnit / board.Grid.LocalSpacing, .9f, 1);
    }

    [Fact]
    public void A_tile_pattern_sets_the_size_of_the_board_and_places_its_tiles()
    {
        using var board = new TestBattleBoard(isFilled: false);
        var pattern = new VellTilePattern(3, 2);
        // The other four of the six entries stay empty, and only the two that are set are checked
        // below.
        pattern[0, 0] = pattern[1, 0] = board.Kinds[2];
        board.Manager.InitializeGrid(pattern);
        Assert.Equal((3, 2), (board.Manager.GridWidth, board.Manager.GridHeight));
        Assert.Same(board.Kinds[2].TileID, board.Grid.GetCell(0, 0)!.CellTile!.TileID);
        Assert.Same(board.Kinds[2].TileID, board.Grid.GetCell(1, 0)!.CellTile!.TileID);
    }

    [Fact]
    public void Replacing_or_removing_tiles_by_tag_does_not_count_as_a_match()
    {
        using var board = new TestBattleBoard();
        int matches = 0;
        board.Grid.OnMatchHandler += (_, _) => matches++;
        var cell = board.Grid.GetCell(0, 0)!;
        // The last kind is the one with the tag of the alien's type.
        board.Manager.ReplaceTile(board.Kinds[^1], cell.CellCoordinate);
        // The cell at (0, 0) has just been given a tagged tile, so there is at least one to
        // replace, however the board was filled.
        board.Manager.ReplaceTilesWithTag(board.Kinds[0], TileTags.alienType);
        Assert.Same(board.Kinds[0].TileID, cell.CellTile!.TileID);
        Assert.DoesNotContain(board.Grid.Grid.GameBoard.Cast<Cell>(), static cell => ((MatchTile)cell.CellTile!).HasTag(TileTags.alienType));

        // Keeps the tile itself, because after the removal another one can lie in the cell.
        var tile = cell.CellTile;
        ((MatchTile)tile).AddTag(TileTags.coin);
        // The tiles that fall into the gap must not match.
        board.Grid.ClearMatchers();
        board.Manager.RemoveAllTilesWithTag(TileTags.coin);
        board.RunFrames(30);
        Assert.False(tile.IsAlive());
        Assert.Equal(0, matches);
    }
}
