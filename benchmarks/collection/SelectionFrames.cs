using System.Collections;
using System.Diagnostics;
using System.Globalization;
using Microsoft.Xna.Framework;
using Vell.App;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Game.Collection;
using Vell.Game.Menu;
using Vell.Server;

namespace Vell.Benchmarks;

/// <summary>
/// Opens a list of 200 aliens, scrolls it to its end and back, sorts it and leaves, several times. Tells the slowest frames of each, the
/// drawing included, and the memory before and after. A frame may take 16.7 ms.
/// </summary>
sealed class SelectionFrames : Microsoft.Xna.Framework.Game
{
    const double FrameTime = 1 / 60.0;

    readonly Dictionary<string, List<double>> times = [];
    readonly RenderFrame frame = new();
    readonly InputState input = new();
    VellGame game = null!;
    FrameOutput output = null!;
    string? doing;
    int calls;

    public SelectionFrames() => FrameOutput.SetUp(this, DesktopHost.DefaultWidth, DesktopHost.DefaultHeight).SynchronizeWithVerticalRetrace = false;

    protected override void LoadContent()
    {
        output = new(GraphicsDevice);
        game = LocalGame.Start(seed: 1);
        game.World.Container.Resolve<Destination>().Open(MenuScene.Name);
        game.World.Container.Resolve<Robot>().StartRoutine(Visit());
    }

    protected override void Draw(GameTime gameTime)
    {
        var screen = new ScreenInfo(DesktopHost.DefaultWidth, DesktopHost.DefaultHeight);
        SpriteLibrary.Default.PixelsPerUnit = screen.PixelsPerUnit;
        long started = Stopwatch.GetTimestamp();
        game.Frame(FrameTime, input, frame, screen);
        double work = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        output.Draw(frame, new(0, 0, screen.Width, screen.Height));
        if (doing == null) return;
        Note(doing, work);
        Note(doing + ", drawn", Stopwatch.GetElapsedTime(started).TotalMilliseconds);
        calls = Math.Max(calls, Enumerable.Range(0, frame.PassCount).Sum(i => frame[i].List.BatchCount));
    }

    void Note(string what, double time)
    {
        if (!times.TryGetValue(what, out var all)) times.Add(what, all = []);
        all.Add(time);
    }

    IEnumerator Visit()
    {
        var world = game.World;
        while (world.Scenes.Find(MenuScene.Name) is not { HasContextRun: true } || !world.Scenes.Find<LoadingPanel>()!.IsOffscreen) yield return null;
        var menu = world.Scenes.Find(MenuScene.Name)!.Container;
        new GalleryCollection(menu).Fill(200);
        var team = world.Scenes.Find<TeamSelectorComp>(includeInactive: true)!;
        yield return new WaitSeconds(1);
        long before = GC.GetTotalMemory(forceFullCollection: true);
        for (int i = 0; i < 5; i++)
        {
            doing = i == 0 ? "first opening" : "opening";
            team.StartAlienDive(team.TorkSlots[0].LinkedSlot!);
            yield return new WaitSeconds(1);
            var panel = world.Scenes.Find<SelectionPanel>()!;
            doing = "scrolling";
            for (float place = 0; place < 2; place += .01f)
            {
                panel.ScrollView.VerticalPosition = MathF.Abs(1 - place);
                yield return null;
            }
            doing = "sorting";
            panel.IncrementSortingMetric();
            yield return new WaitSeconds(.5f);
            doing = "leaving";
            menu.Resolve<IPanelNavigationController>().PopPanel();
            yield return new WaitSeconds(1);
            doing = null;
        }
        long after = GC.GetTotalMemory(forceFullCollection: true);
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Console.WriteLine($"{"",-24}{"median",9}{"99 %",9}{"worst",9} ms");
        foreach (var (what, all) in times) Console.WriteLine($"{what,-24}{Share(all, .5),9:0.00}{Share(all, .99),9:0.00}{Share(all, 1),9:0.00}");
        Console.WriteLine($"At most {calls} draw calls");
        Console.WriteLine($"Managed memory {before >> 10} KB before, {after >> 10} KB after");
        Exit();
    }

    static double Share(List<double> values, double share) => values.Order().ElementAt((int)((values.Count - 1) * share));

    protected override void Dispose(bool disposing)
    {
        if (disposing) game.Quit();
        base.Dispose(disposing);
    }
}
