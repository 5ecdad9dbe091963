using System.Diagnostics;
using System.Globalization;

namespace Vell.Newcomer;

/// <summary>The life of a player on one device after another, in many runs of the game.</summary>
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
        long begin = new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero).UtcTicks, now = begin;
        Standing? latest = null;
        while (now - begin < minutes * TimeSpan.TicksPerMinute)
        {
            long before = now;
            // Mostly a while, now and then just a moment.
            int seconds = random.Next(4) == 0 ? random.Next(2, 40) : random.Next(40, 900);
            string end = random.Next(2) == 0 ? "kill" : "close";
            string[] words = ["--run", folder, Number(now), Number(seconds), Number(random.Next()), Number(width), Number(height), end, hasDiary ? Diary : ""];
            using var run = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, words) { RedirectStandardOutput = true })!;
            bool isFirst = true;
            while (run.StandardOutput.ReadLine() is { } line)
            {
                if (line.StartsWith(Run.TimeMark, StringComparison.Ordinal)) now = long.Parse(line[Run.TimeMark.Length..], CultureInfo.InvariantCulture);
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
            Console.WriteLine($"  {(now - begin) / TimeSpan.TicksPerMinute,4} min, {end}");
            bool isExpected = end == "kill" ? run.ExitCode is not (0 or 1 or Run.Stuck) : run.ExitCode == 0;
            if (isExpected) continue;
            ReportFailure($"The game ended with {run.ExitCode}");
            // With logged errors the game can still go on, unless it never began.
            if (run.ExitCode != 1 || now == before) return;
        }
    }

    void ReportFailure(string text)
    {
        hasPassed = false;
        Console.WriteLine($"  !! {text}");
    }

    static string Number(long value) => value.ToString(CultureInfo.InvariantCulture);
}
