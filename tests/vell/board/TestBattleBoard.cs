using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.App.Debug;
using Vell.Game.Board;

namespace Vell.Tests.Board;

/// <summary>The battle's board with the tiles of one alien type, and with fingers that touch it.</summary>
sealed class TestBattleBoard : IDisposable
{
    readonly InputState input = new();
    readonly FingerTracker fingers = new();
    readonly double secondsPerFrame;

    /// <param name="shape">The rows of the board from top to bottom, separated by slashes: o is a cell, # a hole. Empty for the usual board.</param>
    /// <param name="isFilled">False if the test creates the cells and tiles itself.</param>
    public TestBattleBoard(string shape = "", int framesPerSecond = 60, bool isFilled = true)
    {
        secondsPerFrame = 1d / framesPerSecond;
        Test.World.Scenes.Register(BoardScene.Definition);
        Scene = Test.World.Scenes.Load(BoardScene.Name);
        // The playground would fill the board itself.
        Scene.Find<BoardPlayground>()!.DestroyNow();
        Manager = Scene.Find<MatchGridManager>()!;
        Tiles = Scene.Find<TileManager>()!;
        Kinds = Test.World.Resources.Load<AlienTypeScriptable>("ScriptableObjects/TorkType/TypeEmber").AlienTiles;
        Tiles.SystemTiles = [.. Kinds];
        if (shape.Length > 0) Manager.defaultGridPattern = new() { data = CellTypePattern.FromRows(shape.Split('/')) };
        if (!isFilled) return;
        Manager.InitializeGrid(tilePattern: null);
        RunFrames(1);
    }

    public TestWorld Test { get; } = new();
    public Scene Scene { get; }
    public MatchGridManager Manager { get; }
    public TileManager Tiles { get; }
    public GridBehaviour Grid => (GridBehaviour)Manager.GridEvents;

    /// <summary>The kinds of tiles on the board. The last one has the tag of the alien's type.</summary>
    public IReadOnlyList<VellTileData> Kinds { get; }

    /// <summary>Adds a component with the board's services, to a new object if no target is given.</summary>
    public T Add<T>(SceneObject? target = null) where T : Component =>
        Manager.Get<ObjectContext>()!.Container!.Instantiator.AddComponent<T>(target ?? Scene.Create("Scripting"));

    /// <summary>
    /// Touches the board with one finger for each position. Positions are measured in cells, where (0, 0) is the centre of the lower left cell.
    /// One frame passes.
    /// </summary>
    public void Touch(TouchPhase phase, params ReadOnlySpan<Vector2> positions)
    {
        for (int i = 0; i < positions.Length; i++)
        {
            var pixel = Manager.gridCamera.WorldToScreen(Grid.Grid.Transform.ToWorld(new(positions[i] * Grid.LocalSpacing, 0)));
            fingers.Report(i, phase, new(pixel.X, pixel.Y));
        }
        RunFrames(1);
    }

    public void RunFrames(int frames)
    {
        for (; frames > 0; frames--)
        {
            fingers.Fill(input.Touches);
            Test.World.Frame(secondsPerFrame, input);
        }
    }

    public void Dispose() => Test.Dispose();
}
