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
    const int FramesPerSecond = 60;

    /// <summary>How many times as long as the sprite batch the game may take, and how many milliseconds more for its rules.</summary>
    const double MaxTimeRatio = 1.5, MaxLogicTime = 2;

    const int WarmUpFrames = 300;

    /// <summary>The phases of a frame in their order. All but the last one are the game's; in the last one, the sprite batch draws the same quads.</summary>
    enum Phase
    {
        Logic,
        Layout,
        DrawList,

        /// <summary>The rest of the world's frame: destroyed objects, loaded scenes, sound.</summary>
        AfterDrawList,

        /// <summary>Sending the draw lists to the graphics driver.</summary>
        Submit,

        /// <summary>Waiting until the driver has drawn them.</summary>
        Finish,
        Batch,
    }

    readonly int framesWanted, seed;
    readonly bool isDrawn;
    readonly List<double>[] times = [.. Enum.GetValues<Phase>().Select(_ => new List<double>())];
    readonly List<long>[] allocations = [.. Enum.GetValues<Phase>().Select(_ => new List<long>())];
    readonly List<int> drawCalls = [], quads = [];
    readonly List<double> gameTimes = [];
    readonly RenderFrame frame = new();
    readonly InputState input = new();
    readonly Microsoft.Xna.Framework.Color[] pixel = new Microsoft.Xna.Framework.Color[1];
    readonly double[] phaseTimes = new double[Enum.GetValues<Phase>().Length];
    readonly long[] phaseAllocations = new long[Enum.GetValues<Phase>().Length];
    VellGame game = null!;
    FrameOutput output = null!;
    QuadBatch batch = null!;
    long lastTime, lastAllocated, startTime;
    double longestPause, totalPause;
    int fightFrames, garbageCollections;

    /// <param name="isDrawn">False to skip only the drawing, which takes nearly all of the time: enough to measure memory and garbage collections.</param>
    public BattleFrames(int seconds, int seed, bool isDrawn)
    {
        (framesWanted, this.seed, this.isDrawn) = (seconds * FramesPerSecond, seed, isDrawn);
        FrameOutput.SetUp(this, DesktopHost.DefaultWidth, DesktopHost.DefaultHeight).SynchronizeWithVerticalRetrace = false;
    }

    protected override void LoadContent()
    {
        output = new(GraphicsDevice);
        batch = new(GraphicsDevice, output);
        game = LocalGame.Start(seed: seed);
        // Each event is raised between two phases.
        game.World.OnLayout += () => EndPhase(Phase.Logic);
        game.World.OnBeforeRender += () => EndPhase(Phase.Layout);
        game.World.OnRender += _ => EndPhase(Phase.DrawList);
        game.Open();
        game.World.Container.Resolve<Robot>().IsPlaying = true;
    }

    protected override void Draw(GameTime gameTime)
    {
        var screen = new ScreenInfo(DesktopHost.DefaultWidth, DesktopHost.DefaultHeight);
        // Loads textures in the resolution that the game's own window would use.
        SpriteLibrary.Default.PixelsPerUnit = screen.PixelsPerUnit;
        // Removes the touches that the robot added for the previous frame.
        input.Touches.Clear();
        var pauseBefore = GC.GetTotalPauseDuration();
        int collectionsBefore = GC.CollectionCount(generation: 0);
        (lastTime, lastAllocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        game.Frame(1.0 / FramesPerSecond, input, frame, screen);
        EndPhase(Phase.AfterDrawList);
        // An empty area skips everything that would be drawn to the window.
        output.Draw(frame, isDrawn ? new(0, 0, screen.Width, screen.Height) : default);
        EndPhase(Phase.Submit);
        WaitForPicture();
        EndPhase(Phase.Finish);
        double pause = (GC.GetTotalPauseDuration() - pauseBefore).TotalMilliseconds;
        if (isDrawn) batch.Draw(frame);
        WaitForPicture();
        EndPhase(Phase.Batch);
        if (IsFighting) RecordFrame(pause, GC.CollectionCount(generation: 0) - collectionsBefore);
    }

    bool IsFighting => game.World.Scenes.Find(BattleScene.Name) is { HasServices: true } battle
        && battle.Container.Resolve<VellCombatSystem>().CombatPhaseManager.EncounterInfo.Current.Phase == VellCombatPhase.Combat;

    // Reading a pixel waits until everything is drawn.
    void WaitForPicture() => GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), pixel, startIndex: 0, elementCount: 1);

    void EndPhase(Phase phase)
    {
        var (time, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        phaseTimes[(int)phase] = Stopwatch.GetElapsedTime(lastTime, time).TotalMilliseconds;
        phaseAllocations[(int)phase] = allocated - lastAllocated;
        // Reads both again, so that this method doesn't count towards the next phase.
        (lastTime, lastAllocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
    }

    /// <summary>Adds the frame to the results. After the last one, prints them and ends the program.</summary>
    void RecordFrame(double pause, int newGarbageCollections)
    {
        if (++fightFrames < WarmUpFrames) return;
        if (fightFrames == WarmUpFrames) startTime = Stopwatch.GetTimestamp();
        garbageCollections += newGarbageCollections;
        for (int i = 0; i < times.Length; i++)
        {
            times[i].Add(phaseTimes[i]);
            allocations[i].Add(phaseAllocations[i]);
        }
        gameTimes.Add(phaseTimes.Take((int)Phase.Batch).Sum());
        longestPause = Math.Max(longestPause, pause);
        totalPause += pause;
        drawCalls.Add(Enumerable.Range(0, frame.PassCount).Sum(i => frame[i].List.BatchCount));
        quads.Add(Enumerable.Range(0, frame.PassCount).Sum(i => frame[i].List.IndexCount / QuadBatch.IndicesPerQuad));
        if (fightFrames < WarmUpFrames + framesWanted) return;
        Report();
        Exit();
    }

    void Report()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Console.WriteLine($"{gameTimes.Count} frames of battle, measured in {Stopwatch.GetElapsedTime(startTime).TotalSeconds:0} s. Time and allocated memory per frame:");
        Console.WriteLine($"{"",-14}{"median",9}{"99 %",9}{"worst",9} ms {"median",9}{"mean",9}{"worst",9} bytes");
        foreach (var phase in Enum.GetValues<Phase>())
        {
            var (milliseconds, bytes) = (times[(int)phase], allocations[(int)phase]);
            Console.WriteLine($"{phase,-14}{Percentile(milliseconds, .5),9:0.00}{Percentile(milliseconds, .99),9:0.00}{Percentile(milliseconds, 1),9:0.00}    "
                + $"{Percentile(bytes, .5),9}{bytes.Average(),9:0}{Percentile(bytes, 1),9}");
        }
        Console.WriteLine($"Draw calls per frame: median {Percentile(drawCalls, .5)}, at most {Percentile(drawCalls, 1)}. Quads: median {Percentile(quads, .5)}, at most {Percentile(quads, 1)}");
        Console.WriteLine($"Garbage collections: {garbageCollections}, with pauses of {totalPause:0.0} ms in all and {longestPause:0.0} ms at most");
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"Memory at the end: {process.WorkingSet64 >> 20} MB, of which {GC.GetTotalMemory(forceFullCollection: false) >> 20} MB managed");
        if (!isDrawn) return;

        double gameTime = Percentile(gameTimes, .5), spriteBatchTime = Percentile(times[(int)Phase.Batch], .5), limit = spriteBatchTime * MaxTimeRatio + MaxLogicTime;
        Console.WriteLine($"Median frame: the game takes {gameTime:0.00} ms (limit: {limit:0.00} ms), a plain sprite batch {spriteBatchTime:0.00} ms");
        Environment.ExitCode = gameTime <= limit ? 0 : 1;
    }

    static T Percentile<T>(List<T> values, double share) => values.Order().ElementAt((int)((values.Count - 1) * share));

    protected override void Dispose(bool disposing)
    {
        if (disposing) game.Quit();
        base.Dispose(disposing);
    }
}
