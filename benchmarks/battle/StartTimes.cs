using System.Diagnostics;
using System.Globalization;
using Vell.Engine;
using Vell.Game.Menu;
using Vell.Server;

namespace Vell.Benchmarks;

/// <summary>Measures the time from the start of the process to the first frame and to the first battle or the menu. See benchmarks/README.md.</summary>
static class StartTimes
{
    /// <param name="scene">The scene whose appearance ends the measurement: the battle or the menu.</param>
    /// <param name="dataFolder">Where the player's data is kept. Null for a new player.</param>
    public static void Run(string scene, string? dataFolder)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        using var process = Process.GetCurrentProcess();
        using var host = new DesktopHost("Vell", (DesktopHost.DefaultWidth, DesktopHost.DefaultHeight));
        var game = LocalGame.Start(dataFolder, clock: TimeProvider.System);
        string lastScenes = "";
        game.World.OnBeforeRender += () =>
        {
            // The first scene has only the loading screen and stays loaded all the time.
            string scenes = string.Join(", ", game.World.Scenes.Loaded.Skip(1));
            if (scenes != lastScenes) Print(lastScenes = scenes);
            if (game.World.Scenes.Active?.Name != scene || !game.World.Scenes.Find<LoadingPanel>()!.IsOffscreen) return;
            Print($"{scene} is visible");
            host.Exit();
        };
        game.Open(scene);
        host.Run(game);
        Console.WriteLine($"The first frame was visible after {host.StartupDuration!.Value.TotalSeconds:0.00} s");

        void Print(string text) =>
            Console.WriteLine($"{(DateTime.Now - process.StartTime).TotalSeconds,6:0.00} s, {process.TotalProcessorTime.TotalSeconds,5:0.00} s of processor time: {text}");
    }
}
