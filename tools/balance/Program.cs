using System.Diagnostics;
using Vell.Balance;

int count = Option("--fights", 10_000), threads = Option("--threads", Environment.ProcessorCount), level = Option("--level", 12);
var watch = Stopwatch.StartNew();
int troubles = 0;

var teams = new Teams(new(ContentFolder.Default));
int stars = teams.StarsFor(level);
var duels = Duels(count, Habits.Average);
if (Option("--follow", -1) is >= 0 and var followed)
{
    Commentary.Follow(teams, duels[followed]);
    return 0;
}
var reports = Fight(duels);
var table = new AlienTable(teams.Aliens.Count);
for (int i = 0; i < duels.Count; i++) table.Add(duels[i], reports[i]);
table.Print(teams.Aliens);

Console.WriteLine();
Summarise("average", reports);
foreach (var habits in new[] { Habits.Newcomer, Habits.Expert }) Summarise(habits.Name, Fight(Duels(Math.Min(500, count), habits)));
Console.WriteLine($"\n{watch.Elapsed.TotalSeconds:0} s, {troubles} warnings and errors");
return troubles == 0 ? 0 : 1;

// Three of one kind against three of another, each pair as often as any other.
List<Bout> Duels(int count, Habits habits)
{
    int kinds = teams.Aliens.Count, pairs = kinds * (kinds - 1);
    return [.. Enumerable.Range(0, count).Select(i =>
    {
        // A step that shares no factor with the number of pairs spreads a few fights over all of them.
        int pair = (int)((long)i * 211 % pairs), left = pair / (kinds - 1), right = pair % (kinds - 1);
        if (right >= left) right++;
        return new Bout(i, habits, Three(left, i / pairs), Three(right, i / pairs / 2));
    })];
}

Fighter[] Three(int alien, int form) => [.. Enumerable.Repeat(new Fighter(alien, level, stars, form % 2), 3)];

BattleReport[] Fight(List<Bout> bouts)
{
    var reports = Simulation.Fight(bouts, threads, (bout, entry) =>
{
    if (Interlocked.Increment(ref troubles) <= 10) Console.WriteLine($"Bout {bout.Seed}: {entry.Text}\n{entry.Error}");
    });
    for (int i = 0; i < reports.Length; i++)
        if (!reports[i].HasEnded) Console.WriteLine($"Bout {bouts[i].Seed} has no end: {NameOf(bouts[i].Players[0])} against {NameOf(bouts[i].Opponents[0])}");
    return reports;
}

string NameOf(Fighter fighter) => teams.Aliens[fighter.Alien].BaseID;

static void Summarise(string name, BattleReport[] reports)
{
    float[] lengths = [.. reports.Select(report => report.Seconds).Order()];
    Console.WriteLine($"{name,-10} wins {reports.Average(report => report.PlayerWon ? 100f : 0),3:0} %   "
        + $"{reports.Average(report => report.Seconds),4:0} s (half of them {lengths[lengths.Length / 4]:0} to {lengths[lengths.Length * 3 / 4]:0}, "
        + $"longest {lengths[^1]:0})   {reports.Count(report => !report.HasEnded)} without end");
}

int Option(string name, int otherwise)
{
    int at = Array.IndexOf(args, name);
    return at >= 0 && at + 1 < args.Length ? int.Parse(args[at + 1]) : otherwise;
}
