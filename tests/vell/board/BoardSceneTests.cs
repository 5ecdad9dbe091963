using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.App.Debug;
using Vell.Game.Board;

namespace Vell.Tests.Board;

public class BoardSceneTests
{
    [Fact]
    public void Matched_tiles_are_counted_and_a_key_changes_the_alien_type()
    {
        using var test = new TestWorld();
        test.World.Scenes.Register(BoardScene.Definition);
        var scene = test.World.Scenes.Load(BoardScene.Name);
        test.Step();
        var board = scene.Find<MatchGridManager>()!;
        var grid = (GridBehaviour)board.GridEvents;
        grid.ClearMatchers();
        grid.ForceMatch([grid.GetCell(0, 0)!, grid.GetCell(1, 0)!, grid.GetCell(2, 0)!]);
        test.Seconds(2);
        Assert.Equal(3, scene.Find<BoardPlayground>()!.Counts.Sum());

        var before = AlienTiles(grid);
        var input = new InputState();
        input.KeysPressed.Add(Key.D3);
        test.World.Frame(1 / 60d, input, new());
        Assert.Equal(before, AlienTiles(grid));
        Assert.Contains(grid.Grid.GameBoard.Cast<Cell>(), static cell => cell.CellTile!.TileID.AssetName == "TileIDTypeStone");
    }

    static int AlienTiles(GridBehaviour grid) =>
        grid.Grid.GameBoard.Cast<Cell>().Count(static cell => ((MatchTile)cell.CellTile!).HasTag(TileTags.alienType));
}
