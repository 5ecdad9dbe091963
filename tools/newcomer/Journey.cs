using System.Diagnostics;
using System.Globalization;

namespace Vell.Newcomer;

/// <summary>Lets a new player play on screens of several sizes, each in many runs of the game that are closed or killed.</summary>
sealed class Journey(int seed, int minutes, bool hasDiary)
{
    public const string Diary = "diary";

    static readonly (int Width, int Height)[] sizes = [(1125, 2202), (1080, 1920), (720, 1600), (480, 800), (1920, 1080)];
    readonly Random random = new(seed);
    bool hasPassed = true;

    public bool Play(int sizeCount)
    {
        foreach (var (width, height) in sizes.Take(sizeCount))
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
        Standing? latest = null;
        while (currentTicks - startTicks < minutes * TimeSpan.TicksPerMinute)
        {
            long ticksBefore = currentTicks;
            // Most runs last for several minutes, some only for a moment.
            int seconds = random.Next(4) == 0 ? random.Next(2, 40) : random.Next(40, 900);
            string ending = random.Next(2) == 0 ? "kill" : "close";
            string[] arguments = ["--run", folder, Number(currentTicks), Number(seconds), Number(random.Next()), Number(width), Number(height), ending, hasDiary ? Diary : ""];
            using var run = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
            bool isFirst = true;
            while (run.StandardOutput.ReadLine() is { } line)
            {
                if (line.StartsWith(Run.TimeMark, StringComparison.Ordinal)) currentTicks = long.Parse(line[Run.TimeMark.Length..], CultureInfo.InvariantCulture);
                else if (!line.StartsWith(Run.StandingMark, StringComparison.Ordinal)) Console.WriteLine("    " + line);
                else
                {
                    var standing = Standing.Read(line[Run.StandingMark.Length..]);
                    if (latest != null && standing.FindLoss(latest) is { } loss) ReportFailure($"{loss} are lost: {latest}");
                    if (isFirst || standing.Lesson != latest?.Lesson || standing.Nodes != latest.Nodes) Console.WriteLine($"  {standing}");
                    (latest, isFirst) = (standing, false);
                }
            }
            run.WaitForExit();
            if (run.ExitCode == Run.AllWon)
            {
                Console.WriteLine("  Everything is won");
                return;
            }
            Console.WriteLine($"  {(currentTicks - startTicks) / TimeSpan.TicksPerMinute,4} min, {ending}");
            bool isExpected = ending == "kill" ? run.ExitCode is not (0 or 1 or Run.Stuck) : run.ExitCode == 0;
            if (isExpected) continue;
            ReportFailure($"The game ended with {run.ExitCode}");
            // After logged errors (exit code 1), the next run can continue, unless this one never started.
            if (run.ExitCode != 1 || currentTicks == ticksBefore) return;
        }
    }

    void ReportFailure(string text)
    {
        hasPassed = false;
        Console.WriteLine($"  !! {text}");
    }

    static string Number(long value) => value.ToString(CultureInfo.InvariantCulture);
}
