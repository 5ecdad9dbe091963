using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Framework.Tests.TileMatching;

public class GridModelTests
{
    [Fact]
    public void Moving_one_corner_of_grid_extents_keeps_the_opposite_one()
    {
        var extents = new GridCoordinateExtents(new(2, 2), new(3, 1));
        Assert.Equal(new(4, 2), extents.Maximum);

        extents.Maximum = new(1, 5);
        Assert.Equal(new(new(2, 2), new(1, 4)), extents);
        extents.Minimum = new(0, 9);
        Assert.Equal(new(new(0, 5), new(3, 1)), extents);
        Assert.Equal(new(new(0, 0), new(3, 6)), extents.GetEncapsulatedExtents(new(new(1, 0), new(1, 1))));
        Assert.Equal(new(new(-1, 5), new(5, 1)), extents.GetPaddedExtents(new(1, -4)));
    }

    [Fact]
    public void A_hole_in_the_board_has_neither_collider_nor_art_and_stays_empty()
    {
        using var board = new TestBoard("#b", "ab");
        Assert.Equal(0, board[0, 1].Transform.ChildCount);
        Assert.Null(board[0, 1].Get<Area>());
        Assert.False(board[0, 1].IsEmpty());

        board[0, 0].DestroyTile();
        board.Seconds(1);
        Assert.Equal("#*/bb", board.Rows);
        Assert.Null(board.Board.GetCell(0, 2));
        Assert.Null(board.Board.GetCell(-1, 0));
    }
}
