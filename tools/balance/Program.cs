using Vell.Balance;

int fights = Option("--fights", 10_000), threads = Option("--threads", Environment.ProcessorCount), level = Option("--level", 12);
var teams = new Teams(new(ContentFolder.Default));
var duels = new Duels(teams, level);

if (Option("--follow", -1) is >= 0 and var followed)
{
    Commentary.Follow(teams, duels.Make(followed, Habits.Average));
    return 0;
}

var report = new BalanceReport(teams, threads);
report.TellAliens(duels, fights);
foreach (var habits in new[] { Habits.Newcomer, Habits.Expert }) report.TellHabits(duels, habits, Math.Min(500, fights));
report.TellSituations(Math.Min(500, fights));
return report.HasTroubles ? 1 : 0;

int Option(string name, int otherwise)
{
    int at = Array.IndexOf(args, name);
    return at >= 0 && at + 1 < args.Length ? int.Parse(args[at + 1]) : otherwise;
}
