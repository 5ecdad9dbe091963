using System.Collections;
using System.Diagnostics;
using System.Globalization;
using Microsoft.Xna.Framework;
using Vell.App;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Game.Menu;
using Vell.Server;

namespace Vell.Benchmarks;

/// <summary>
/// Measures the frames of a visit to the menu, including the drawing, separately for each step of the visit. A frame may take 16.7 ms.
/// </summary>
abstract class MenuFrameBenchmark : Microsoft.Xna.Framework.Game
{
    const double FrameSeconds = 1 / 60.0, MaxMilliseconds = 16.7;

    readonly Dictionary<string, List<double>> times = [];
    readonly RenderFrame frame = new();
    readonly InputState input = new();
    VellGame game = null!;
    FrameOutput output = null!;
    int maxDrawCalls;

    protected MenuFrameBenchmark() => FrameOutput.SetUp(this, DesktopHost.DefaultWidth, DesktopHost.DefaultHeight).SynchronizeWithVerticalRetrace = false;

    protected World World => game.World;
    protected Container MenuServices => World.Scenes.Find(MenuScene.Name)!.Container;

    /// <summary>The name of the current step. Frames aren't measured while it is null.</summary>
    protected string? CurrentStep { get; set; }

    /// <summary>The coroutine that visits the menu. Starts once the menu is shown.</summary>
    protected abstract IEnumerator Visit();

    protected override void LoadContent()
    {
        output = new(GraphicsDevice);
        game = LocalGame.Start(seed: 1);
        World.Container.Resolve<Destination>().Open(MenuScene.Name);
        // Any component of the world could run this coroutine. The robot itself doesn't play here.
        World.Container.Resolve<Robot>().StartRoutine(Measure());
    }

    protected override void Draw(GameTime gameTime)
    {
        var screen = new ScreenInfo(DesktopHost.DefaultWidth, DesktopHost.DefaultHeight);
        // Loads textures in the resolution that the game's own window would use.
        SpriteLibrary.Default.PixelsPerUnit = screen.PixelsPerUnit;
        long startTime = Stopwatch.GetTimestamp();
        game.Frame(FrameSeconds, input, frame, screen);
        double updateTime = Stopwatch.GetElapsedTime(startTime).TotalMilliseconds;
        output.Draw(frame, new(0, 0, screen.Width, screen.Height));
        if (CurrentStep == null) return;
        AddTime(CurrentStep, updateTime);
        AddTime(CurrentStep + ", drawn", Stopwatch.GetElapsedTime(startTime).TotalMilliseconds);
        maxDrawCalls = Math.Max(maxDrawCalls, Enumerable.Range(0, frame.PassCount).Sum(i => frame[i].List.BatchCount));
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing) game.Quit();
        base.Dispose(disposing);
    }

    void AddTime(string step, double time)
    {
        if (!times.TryGetValue(step, out var stepTimes)) times.Add(step, stepTimes = []);
        stepTimes.Add(time);
    }

    IEnumerator Measure()
    {
        while (World.Scenes.Find(MenuScene.Name) is not { HasServices: true } || !World.Scenes.Find<LoadingPanel>()!.IsOffscreen) yield return null;
        yield return new WaitSeconds(1);
        long memoryBefore = GC.GetTotalMemory(forceFullCollection: true);
        yield return Visit();
        long memoryAfter = GC.GetTotalMemory(forceFullCollection: true);
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Console.WriteLine($"{"",-32}{"median",9}{"99 %",9}{"worst",9} ms{"frames over 16.7 ms",21}");
        foreach (var (step, stepTimes) in times)
            Console.WriteLine($"{step,-32}{Percentile(stepTimes, .5),9:0.00}{Percentile(stepTimes, .99),9:0.00}{Percentile(stepTimes, 1),9:0.00}   "
                + $"{stepTimes.Count(static time => time > MaxMilliseconds),21}");
        Console.WriteLine($"At most {maxDrawCalls} draw calls per frame");
        Console.WriteLine($"Managed memory: {memoryBefore >> 10} KB before, {memoryAfter >> 10} KB after");
        Exit();
    }

    static double Percentile(List<double> values, double share) => values.Order().ElementAt((int)((values.Count - 1) * share));
}
