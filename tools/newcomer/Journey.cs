using System.Diagnostics;
using System.Globalization;

namespace Vell.Newcomer;

/// <summary>
/// Lets a simulated new player play on screens of several sizes. On each, the game is started again and again with the same data, and closed or
/// killed after a while.
/// </summary>
/// <param name="minutes">How long to play on each screen, in the game's time.</param>
/// <param name="hasDiary">Whether to print everything that the player does.</param>
sealed class Journey(int seed, int minutes, bool hasDiary)
{
    /// <summary>The argument with which a run prints everything that the player does.</summary>
    public const string Diary = "diary";

    static readonly (int Width, int Height)[] screenSizes = [(1125, 2202), (1080, 1920), (720, 1600), (480, 800), (1920, 1080)];
    readonly Random random = new(seed);
    bool hasPassed = true;

    /// <summary>Returns false if something was lost or stuck, or logged as an error.</summary>
    public bool Play(int screenSizeCount)
    {
        foreach (var (width, height) in screenSizes.Take(screenSizeCount))
        {
            Console.WriteLine($"\n{width} x {height}");
            string folder = Directory.CreateTempSubdirectory("vell-newcomer-").FullName;
            try
            {
                Play(folder, width, height);
            }
            finally
            {
                Directory.Delete(folder, recursive: true);
            }
        }
        return hasPassed;
    }

    void Play(string folder, int width, int height)
    {
        long startTicks = new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero).UtcTicks, currentTicks = startTicks;
        Standing? latestStanding = null;
        while (currentTicks - startTicks < minutes * TimeSpan.TicksPerMinute)
        {
            long ticksBefore = currentTicks;
            // Most runs last for several minutes, some only for a moment.
            int seconds = random.Next(4) == 0 ? random.Next(2, 40) : random.Next(40, 900);
            string ending = random.Next(2) == 0 ? "kill" : "close";
            // In the order in which Run reads them.
            string[] arguments = ["--run", folder, Format(currentTicks), Format(seconds), Format(random.Next()), Format(width), Format(height), ending, hasDiary ? Diary : ""];
            using var run = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
            // Lines with a mark contain the time or the player's progress. All others are printed as they are.
            bool isFirstOfRun = true;
            while (run.StandardOutput.ReadLine() is { } line)
            {
                if (line.StartsWith(Run.TimeMark, StringComparison.Ordinal)) currentTicks = long.Parse(line[Run.TimeMark.Length..], CultureInfo.InvariantCulture);
                else if (!line.StartsWith(Run.StandingMark, StringComparison.Ordinal)) Console.WriteLine("    " + line);
                else
                {
                    var standing = Standing.Read(line[Run.StandingMark.Length..]);
                    if (latestStanding != null && standing.FindLoss(latestStanding) is { } loss) ReportFailure($"Progress was lost: fewer {loss} than before ({latestStanding})");
                    if (isFirstOfRun || standing.TutorialStep != latestStanding?.TutorialStep || standing.WonNodes != latestStanding.WonNodes) Console.WriteLine($"  {standing}");
                    (latestStanding, isFirstOfRun) = (standing, false);
                }
            }
            run.WaitForExit();
            if (run.ExitCode == Run.AllWonExitCode)
            {
                Console.WriteLine("  All battles are won");
                return;
            }
            Console.WriteLine($"  The game was {(ending == "kill" ? "killed" : "closed")} after {(currentTicks - startTicks) / TimeSpan.TicksPerMinute} min in all");
            // A killed run has the exit code of its signal. It kills itself only if it has logged no errors; otherwise it ends like a closed one.
            bool isExpected = ending == "kill" ? run.ExitCode is not (0 or 1 or Run.StuckExitCode) : run.ExitCode == 0;
            if (isExpected) continue;
            ReportFailure($"The game ended with exit code {run.ExitCode}");
            // After logged errors (exit code 1), the next run can continue, unless this one never started.
            if (run.ExitCode != 1 || currentTicks == ticksBefore) return;
        }
    }

    void ReportFailure(string text)
    {
        hasPassed = false;
        Console.WriteLine($"  !! {text}");
    }

    static string Format(long value) => value.ToString(CultureInfo.InvariantCulture);
}
