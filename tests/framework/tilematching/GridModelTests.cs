using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Framework.Tests.TileMatching;

public class GridModelTests
{
    [Fact]
    public void Moving_one_corner_of_grid_extents_keeps_the_opposite_one()
    {
        var extents = new GridCoordinateExtents(Position: new(2, 2), Size: new(3, 1));
        Assert.Equal(new(4, 2), extents.Maximum);

        // A corner can't be moved past the opposite one.
        extents.Maximum = new(1, 5);
        Assert.Equal(new(Position: new(2, 2), Size: new(1, 4)), extents);
        extents.Minimum = new(0, 9);
        Assert.Equal(new(Position: new(0, 5), Size: new(3, 1)), extents);
    }

    [Fact]
    public void Grid_extents_can_be_enlarged_to_contain_others_or_by_a_number_of_cells()
    {
        var extents = new GridCoordinateExtents(Position: new(0, 5), Size: new(3, 1));

        var others = new GridCoordinateExtents(Position: new(1, 0), Size: new(1, 1));
        Assert.Equal(new(Position: new(0, 0), Size: new(3, 6)), extents.GetEncapsulatedExtents(others));
        // Negative padding is ignored.
        Assert.Equal(new(Position: new(-1, 5), Size: new(5, 1)), extents.GetPaddedExtents(new(1, -4)));
    }

    [Fact]
    public void A_hole_in_the_board_has_neither_collider_nor_art_and_stays_empty()
    {
        using var board = new TestBoard("#b", "ab");
        Assert.Equal(0, board[0, 1].Transform.ChildCount);
        Assert.Null(board[0, 1].Get<Area>());
        // Only a cell that can take a tile counts as empty.
        Assert.False(board[0, 1].IsEmpty());

        // The tile to the right of the hole falls into the empty cell, and a new one (*) takes its place.
        board[0, 0].DestroyTile();
        board.Seconds(1);
        Assert.Equal("#*/bb", board.Rows);
        // Beyond the edges there are no cells.
        Assert.Null(board.Board.GetCell(0, 2));
        Assert.Null(board.Board.GetCell(-1, 0));
    }
}
