using BenchmarkDotNet.Attributes;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Game.Board;
using Vell.Game.Model;

namespace Vell.Benchmarks;

/// <summary>Measures an 8 x 8 board without a window.</summary>
[MemoryDiagnoser, ShortRunJob]
public class BoardBenchmarks
{
    const int FramesPerSecond = 60, Frames = 30 * FramesPerSecond;

    World world = null!;
    MatchGridManager board = null!;
    GridBehaviour grid = null!;
    List<VellTileData> tiles = null!;

    [GlobalSetup]
    public void Start()
    {
        world = new(seed: 1);
        world.Scenes.Register(BoardScene.Definition);
        var scene = world.Scenes.Load(BoardScene.Name);
        // Removes the scene's own component that would fill the board with other tiles.
        scene.Find<BoardPlayground>()!.DestroyNow();
        board = scene.Find<MatchGridManager>()!;
        // Eight rows of eight ordinary cells.
        board.defaultGridPattern = new() { data = CellTypePattern.FromRows(Enumerable.Repeat("oooooooo", 8).ToArray()) };
        tiles = scene.Find<TileManager>()!.SystemTiles;
        tiles.Clear();
        tiles.AddRange(world.Resources.Load<AlienTypeScriptable>("ScriptableObjects/TorkType/TypeEmber").AlienTiles);
        board.InitializeGrid(tilePattern: null);
        board.PrewarmTiles();
        grid = (GridBehaviour)board.GridEvents;
        while (!grid.BoardIsSettled) world.Frame(1d / FramesPerSecond);
    }

    [GlobalCleanup]
    public void End() => world.Dispose();

    [Benchmark]
    public void LookForMatches() => grid.PerformStandardMatch();

    /// <summary>Removes all tiles of one kind every half second, so that tiles are always falling. Goal: 80 microseconds per frame.</summary>
    [Benchmark(OperationsPerInvoke = Frames)]
    public void CascadingFrame()
    {
        for (int i = 0; i < Frames; i++)
        {
            const int RemovalInterval = FramesPerSecond / 2;
            if (i % RemovalInterval == 0) board.RemoveAllTilesOType(tiles[i / RemovalInterval % tiles.Count].TileID);
            world.Frame(1d / FramesPerSecond);
        }
    }
}
