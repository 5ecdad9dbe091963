/*
 * Runs the playable board scene in simulated frames and checks what its playground counts and what
 * its controls do to the grid. Each test makes its own TestWorld, registers BoardScene.Definition
 * before it loads the scene by name, and lets time pass before it looks up components. Input goes
 * in through an InputState that is handed to World.Frame, and the results are read back from the
 * cells of the grid.
 */
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.App.Debug;
using Vell.Game.Board;

namespace Vell.Tests.Board;

public class BoardSceneTests
{
    [Fact]
    public void The_test_board_counts_matched_tiles_and_changes_the_alien_type_with_a_number_key()
    {
        using var test = new TestWorld();
        test.World.Scenes.Register(BoardScene.Definition);
        var scene = test.World.Scenes.Load(BoardScene.Name);
        test.Step();
        var board = scene.Find<MatchGridManager>()!;
        var grid = (GridBehaviour)board.GridEvents;
        // From now on, nothing matches but these three tiles.
        grid.ClearMatchers();
        grid.ForceMatch([grid.GetCell(0, 0)!, grid.GetCell(1, 0)!, grid.GetCell(2, 0)!]);
        test.RunSeconds(2);
        Assert.Equal(3, scene.Find<BoardPlayground>()!.Counts.Sum());

        // Counted before the key is pressed, because the new type must take over the tiles one for
        // one: the number stays the same, and only the check for Stone shows that the type has
        // changed.
        var alienTypeTilesBefore = CountAlienTypeTiles(grid);
        var input = new InputState();
        // The third type is Stone.
        input.KeysPressed.Add(Key.D3);
        // Also draws the frame in which the tiles are replaced.
        test.World.Frame(1 / 60d, input, renderFrame: new());
        Assert.Equal(alienTypeTilesBefore, CountAlienTypeTiles(grid));
        Assert.Contains(grid.Grid.GameBoard.Cast<Cell>(), static cell => cell.CellTile!.TileID.AssetName == "TileIDTypeStone");
    }

    [Fact]
    public void The_test_board_can_show_touches_add_bubbles_and_lock_all_but_three_cells()
    {
        using var test = new TestWorld();
        test.World.Screen = new(TestScreen.Width, TestScreen.Height);
        test.World.Scenes.Register(BoardScene.Definition);
        var scene = test.World.Scenes.Load(BoardScene.Name);
        test.RunSeconds(1);
        var board = scene.Find<MatchGridManager>()!;
        var grid = (GridBehaviour)board.GridEvents;
        grid.ClearMatchers();
        var controls = scene.Find<BoardPlayground>()!.Transform;
        var input = new InputState();

        // The button switches on a ring that marks each touch.
        Tap(CentreOf("Fingers"));
        var touchedPixel = new Vector2(100, 300);
        Tap(touchedPixel);
        Assert.InRange(Vector2.Distance(touchedPixel, CentreOf("Touches/ring")), 0, 1);

        // The button replaces one tile of each column by a bubble, and a tap on a bubble bursts it.
        Tap(CentreOf("Bubbles"));
        test.RunSeconds(.5f);
        Assert.Equal(board.GridWidth, FindBubbles().Count);
        // FindBubbles reads the board anew at each call, so the count after the tap no longer
        // includes the bubble that burst.
        var bubble = board.GetCellScreenLocation(FindBubbles()[0].CellCoordinate, CellScreenPositionLocation.Center);
        Tap(new(bubble.X, bubble.Y));
        test.RunSeconds(1);
        Assert.Equal(board.GridWidth - 1, FindBubbles().Count);

        Tap(CentreOf("Lock"));
        Assert.Equal(3, grid.Grid.GameBoard.Cast<Cell>().Count(static cell => cell.CanUserMove()));

        List<Cell> FindBubbles() => [.. grid.Grid.GameBoard.Cast<Cell>().Where(static cell => cell.CellTile?.TileID.AssetName == "TileIDBubble")];

        // The position is read at each call, so the ring is measured where the last tap has put
        // it.
        Vector2 CentreOf(string control) => Robot.PixelOrDefault(controls.Find(control)!.Object.GetOrCreateRect());

        // A tap takes two frames, one for each phase. The list is cleared after each frame, or the
        // next one would get both phases of finger 0 at once.
        void Tap(Vector2 pixel)
        {
            foreach (var phase in (TouchPhase[])[TouchPhase.Began, TouchPhase.Ended])
            {
                input.Touches.Add(new(0, phase, pixel));
                test.World.Frame(1 / 60d, input);
                input.Touches.Clear();
            }
        }
    }

    /// <summary>
    /// Expects a MatchTile in each cell, so call it only while the board is full.
    /// </summary>
    static int CountAlienTypeTiles(GridBehaviour grid) =>
        grid.Grid.GameBoard.Cast<Cell>().Count(static cell => ((MatchTile)cell.CellTile!).HasTag(TileTags.alienType));
}
