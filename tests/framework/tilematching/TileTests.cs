/*
 * Checks how a tile's movement, its locked state and its promise depend on each other, and that a
 * cell holds at most one tile. Each test builds its own one-row board and advances it in simulated
 * frames of 1/60 second, so movements don't run in real time.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Framework.Tests.TileMatching;

public class TileTests
{
    [Fact]
    public void A_new_movement_of_a_tile_ends_the_previous_one_and_keeps_its_speed()
    {
        using var board = new TestBoard("a");
        var tile = board[0, 0].CellTile!;
        var firstMovement = tile.MoveTile(new(4, 0, 0), time: .1f, TileMoveMode.smooth);
        board.Step(2);
        float previousX = tile.Transform.Position.X;
        // Two frames are 2/60 s, a third of the .1 s movement, so the tile is still on its way to
        // x = 4 when it is sent back.
        var secondMovement = tile.MoveTile(new(0, 0, 0), time: .1f, TileMoveMode.smooth);
        Assert.True(firstMovement.IsResolved());
        Assert.False(tile.Matchable);
        // The tile has to turn round, so at first it still moves away from its new target.
        board.Step();
        Assert.True(tile.Transform.Position.X > previousX);
        board.Seconds(1);
        Assert.True(secondMovement.IsResolved());
        Assert.True(tile.Matchable);
        Assert.Equal(Vector3.Zero, tile.Transform.Position);

        // A movement to where the tile already is must end, too, or the tile would stay locked.
        Assert.False(tile.CascadeTile(Vector3.Zero, time: .1f).IsResolved());
        board.Step();
        Assert.True(tile.Movable);
    }

    [Fact]
    public void Destroying_a_moving_tile_resolves_the_promise_of_its_movement()
    {
        using var board = new TestBoard("a");
        // With five seconds to go and no frame run, the movement can't end by itself, so only the
        // destruction can resolve its promise.
        var movement = board[0, 0].CellTile!.CascadeTile(new(9, 0, 0), time: 5);
        board[0, 0].PopTile().Object.DestroyNow();
        Assert.True(movement.IsResolved());
    }

    [Fact]
    public void Adding_a_second_tile_to_a_cell_or_taking_one_from_an_empty_cell_throws()
    {
        using var board = new TestBoard("ab");
        // Taking this tile out provides both the surplus tile and the empty cell for the two
        // failures below.
        var secondTile = board[1, 0].PopTile();
        Assert.Equal("Tile already exists in Cell while trying to add another tile",
            Assert.Throws<InvalidOperationException>(() => board[0, 0].AddTile(secondTile)).Message);
        Assert.Equal("Tile does not exist in cell while trying to evict tile",
            Assert.Throws<InvalidOperationException>(board[1, 0].PopTile).Message);
        Assert.Equal("a.", board.Rows);
    }
}
