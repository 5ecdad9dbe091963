using BenchmarkDotNet.Attributes;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Game.Board;
using Vell.Game.Model;

namespace Vell.Benchmarks;

/// <summary>Measures an 8 x 8 board without a window, as in simulated fights.</summary>
[MemoryDiagnoser, ShortRunJob]
public class BoardBenchmarks
{
    const int Frames = 1800;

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
        scene.Find<BoardPlayground>()!.DestroyNow();
        board = scene.Find<MatchGridManager>()!;
        board.defaultGridPattern = new() { data = CellTypePattern.FromRows(Enumerable.Repeat("oooooooo", 8).ToArray()) };
        tiles = scene.Find<TileManager>()!.SystemTiles;
        tiles.Clear();
        tiles.AddRange(world.Resources.Load<AlienTypeScriptable>("ScriptableObjects/TorkType/TypeEmber").AlienTiles);
        board.InitializeGrid(null);
        board.PrewarmTiles();
        grid = (GridBehaviour)board.GridEvents;
        while (!grid.BoardIsSettled) world.Frame(1 / 60d);
    }

    [GlobalCleanup]
    public void End() => world.Dispose();

    [Benchmark]
    public void LookForMatches() => grid.PerformStandardMatch();

    /// <summary>Goal: 80 microseconds per frame.</summary>
    [Benchmark(OperationsPerInvoke = Frames)]
    public void CascadingFrame()
    {
        for (int i = 0; i < Frames; i++)
        {
            if (i % 30 == 0) board.RemoveAllTilesOType(tiles[i / 30 % tiles.Count].TileID);
            world.Frame(1 / 60d);
        }
    }
}
