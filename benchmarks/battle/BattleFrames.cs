using System.Diagnostics;
using System.Globalization;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Vell.App;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Game.Battle;
using Vell.Server;

namespace Vell.Benchmarks;

/// <summary>
/// Lets a robot fight and measures each frame: time and allocations of each phase, draw calls, pauses of the garbage collector, memory.
/// For comparison, the window library's sprite batch draws the same quads in the same frame. The game may take at most 1.5 times as long,
/// plus 2 ms for its rules. See benchmarks/README.md.
/// </summary>
sealed class BattleFrames : Microsoft.Xna.Framework.Game
{
    const double FrameTime = 1 / 60.0, Ratio = 1.5, LogicTime = 2;
    const int WarmUp = 300;

    enum Phase { Logic, Layout, DrawList, AfterDrawing, Submit, Finish, Batch }

    readonly int framesWanted, seed;
    readonly bool isDrawn;
    readonly List<double>[] times = [.. Enum.GetValues<Phase>().Select(_ => new List<double>())];
    readonly List<long>[] bytes = [.. Enum.GetValues<Phase>().Select(_ => new List<long>())];
    readonly List<int> calls = [], quads = [];
    readonly List<double> engineTimes = [];
    readonly RenderFrame frame = new();
    readonly InputState input = new();
    readonly Microsoft.Xna.Framework.Color[] pixel = new Microsoft.Xna.Framework.Color[1];
    readonly double[] phaseTimes = new double[Enum.GetValues<Phase>().Length];
    readonly long[] phaseBytes = new long[Enum.GetValues<Phase>().Length];
    VellGame game = null!;
    FrameOutput output = null!;
    QuadBatch batch = null!;
    long lastTime, lastBytes, started;
    double longestPause, totalPause;
    int fightFrames, collections;

    /// <param name="isDrawn">False to skip only the drawing, which takes nearly all of the time: enough to measure memory and garbage collections.</param>
    public BattleFrames(int seconds, int seed, bool isDrawn)
    {
        (framesWanted, this.seed, this.isDrawn) = (seconds * 60, seed, isDrawn);
        FrameOutput.SetUp(this, DesktopHost.DefaultWidth, DesktopHost.DefaultHeight).SynchronizeWithVerticalRetrace = false;
    }

    protected override void LoadContent()
    {
        output = new(GraphicsDevice);
        batch = new(GraphicsDevice, output);
        game = LocalGame.Start(seed: seed);
        game.World.OnLayout += () => End(Phase.Logic);
        game.World.OnBeforeRender += () => End(Phase.Layout);
        game.World.OnRender += _ => End(Phase.DrawList);
        game.Open();
        game.World.Container.Resolve<Robot>().IsPlaying = true;
    }

    protected override void Draw(GameTime gameTime)
    {
        var screen = new ScreenInfo(DesktopHost.DefaultWidth, DesktopHost.DefaultHeight);
        SpriteLibrary.Default.PixelsPerUnit = screen.PixelsPerUnit;
        input.Touches.Clear();
        var pauseBefore = GC.GetTotalPauseDuration();
        int collectionsBefore = GC.CollectionCount(0);
        (lastTime, lastBytes) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        game.Frame(FrameTime, input, frame, screen);
        End(Phase.AfterDrawing);
        output.Draw(frame, isDrawn ? new(0, 0, screen.Width, screen.Height) : default);
        End(Phase.Submit);
        WaitForPicture();
        End(Phase.Finish);
        double pause = (GC.GetTotalPauseDuration() - pauseBefore).TotalMilliseconds;
        if (isDrawn) batch.Draw(frame);
        WaitForPicture();
        End(Phase.Batch);
        if (IsFighting) RecordFrame(pause, GC.CollectionCount(0) - collectionsBefore);
    }

    bool IsFighting => game.World.Scenes.Find(BattleScene.Name) is { HasServices: true } battle
        && battle.Container.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat;

    // Reading a pixel waits until everything is drawn.
    void WaitForPicture() => GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), pixel, 0, 1);

    void End(Phase phase)
    {
        var (time, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        phaseTimes[(int)phase] = Stopwatch.GetElapsedTime(lastTime, time).TotalMilliseconds;
        phaseBytes[(int)phase] = allocated - lastBytes;
        (lastTime, lastBytes) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
    }

    void RecordFrame(double pause, int newCollections)
    {
        if (++fightFrames < WarmUp) return;
        if (fightFrames == WarmUp) started = Stopwatch.GetTimestamp();
        collections += newCollections;
        for (int i = 0; i < times.Length; i++)
        {
            times[i].Add(phaseTimes[i]);
            bytes[i].Add(phaseBytes[i]);
        }
        engineTimes.Add(phaseTimes.Take((int)Phase.Batch).Sum());
        longestPause = Math.Max(longestPause, pause);
        totalPause += pause;
        calls.Add(Enumerable.Range(0, frame.PassCount).Sum(i => frame[i].List.BatchCount));
        quads.Add(Enumerable.Range(0, frame.PassCount).Sum(i => frame[i].List.IndexCount / 6));
        if (fightFrames < WarmUp + framesWanted) return;
        Report();
        Exit();
    }

    void Report()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Console.WriteLine($"{engineTimes.Count} frames of fight, {Stopwatch.GetElapsedTime(started).TotalSeconds:0} s");
        Console.WriteLine($"{"",-14}{"median",9}{"99 %",9}{"worst",9} ms {"median",9}{"mean",9}{"worst",9} bytes");
        foreach (var phase in Enum.GetValues<Phase>())
        {
            var (t, b) = (times[(int)phase], bytes[(int)phase]);
            Console.WriteLine($"{phase,-14}{Percentile(t, .5),9:0.00}{Percentile(t, .99),9:0.00}{Percentile(t, 1),9:0.00}    {Percentile(b, .5),9}{b.Average(),9:0}{Percentile(b, 1),9}");
        }
        Console.WriteLine($"Draw calls {Percentile(calls, .5)}, at most {Percentile(calls, 1)}; quads {Percentile(quads, .5)}, at most {Percentile(quads, 1)}");
        Console.WriteLine($"Collections {collections}, paused {totalPause:0.0} ms in all, longest {longestPause:0.0} ms");
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"Memory {process.WorkingSet64 >> 20} MB, of it managed {GC.GetTotalMemory(false) >> 20} MB");
        if (!isDrawn) return;

        double engine = Percentile(engineTimes, .5), spriteBatch = Percentile(times[(int)Phase.Batch], .5), limit = spriteBatch * Ratio + LogicTime;
        Console.WriteLine($"Game {engine:0.00} ms, sprite batch {spriteBatch:0.00} ms: {engine / spriteBatch:0.00} times as long (limit {limit:0.00} ms)");
        Environment.ExitCode = engine <= limit ? 0 : 1;
    }

    static T Percentile<T>(List<T> values, double share) => values.Order().ElementAt((int)((values.Count - 1) * share));

    protected override void Dispose(bool disposing)
    {
        if (disposing) game.Quit();
        base.Dispose(disposing);
    }
}
