using System.Diagnostics;
using System.Globalization;
using Vell.App.Debug;
using Vell.Engine;
using Vell.Framework.Core;
using Vell.Server;

namespace Vell.Newcomer;

/// <summary>One run of the game, in a separate process so that it can really be killed. Reports the player's progress to the parent process.</summary>
/// <param name="args">In the order in which <see cref="Journey"/> passes them.</param>
sealed class Run(string[] args)
{
    /// <summary>The beginnings of printed lines that contain the player's progress, and the game's time at the end of the run in ticks.</summary>
    public const string StandingMark = "standing ", TimeMark = "time ";
    public const int StuckExitCode = 3, AllWonExitCode = 4;
    const int FramesPerSecond = 30;

    /// <summary>After this time without progress, the player counts as stuck. Even a player who tries out everything makes some progress sooner.</summary>
    const int MaxMinutesWithoutProgress = 5;

    readonly string folder = args[0];
    readonly DateTimeOffset start = new(long.Parse(args[1], CultureInfo.InvariantCulture), TimeSpan.Zero);
    readonly int seconds = int.Parse(args[2], CultureInfo.InvariantCulture), seed = int.Parse(args[3], CultureInfo.InvariantCulture);
    readonly ScreenInfo screen = ScreenInfo.Fit(int.Parse(args[4], CultureInfo.InvariantCulture), int.Parse(args[5], CultureInfo.InvariantCulture), out _, out _);
    readonly bool isKilled = args[6] == "kill", hasDiary = args.Contains(Journey.Diary);

    /// <summary>Returns the exit code: 0, 1 if an error was logged, or one of the constants above. Doesn't return if the run is killed.</summary>
    public int Play()
    {
        var clock = new ManualClock(start);
        var game = LocalGame.Start(folder, seed, clock);
        // Turns the log on. Release builds silence it by default, and errors wouldn't be counted.
        Snitch.SetSnitchLevel(SnitchLevel.LooseLips);
        var world = game.World;
        world.Screen = screen;
        game.Open();
        var robot = world.Container.Resolve<Robot>();
        (robot.IsPlaying, robot.IsNewcomer) = (true, true);
        Standing? latestStanding = null;
        int lastProgressFrame = 0;
        string lastAction = "";
        for (int frame = 0; frame < seconds * FramesPerSecond; frame++)
        {
            world.Frame(1.0 / FramesPerSecond, new());
            if (hasDiary && robot.LastAction != lastAction) Print($"{frame / FramesPerSecond,6} s  {lastAction = robot.LastAction}");
            // Checks the progress once per second.
            if (frame % FramesPerSecond != 0 || Standing.Of(world) is not { } standing) continue;
            if (standing != latestStanding)
            {
                Print(StandingMark + standing.Write());
                lastProgressFrame = frame;
            }
            latestStanding = standing;
            if (frame - lastProgressFrame < MaxMinutesWithoutProgress * 60 * FramesPerSecond) continue;
            if (standing.NodesLeft == 0) return AllWonExitCode;
            Print($"The player is stuck in {world.Scenes.Active!.Name}: no progress for {MaxMinutesWithoutProgress} minutes. Last action: {robot.LastAction}");
            return StuckExitCode;
        }
        Print(TimeMark + clock.GetUtcNow().UtcTicks);
        Print($"Ended in {world.Scenes.Active?.Name}. Last action: {robot.LastAction}");
        if (isKilled && game.ErrorCount == 0) Process.GetCurrentProcess().Kill();
        game.Quit();
        return game.ErrorCount == 0 ? 0 : 1;
    }

    static void Print(string text)
    {
        Console.WriteLine(text);
        Console.Out.Flush();
    }
}
