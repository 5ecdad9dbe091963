using Vell.Balance;

int fights = Option("--fights", 10_000), threads = Option("--threads", Environment.ProcessorCount), level = Option("--level", 0);
var teams = new Teams(new(ContentFolder.Default));

if (Option("--follow", -1) is >= 0 and var followed)
{
    Commentary.Follow(teams, new Duels(teams, level > 0 ? level : 12).Make(followed, Habits.Average));
    return 0;
}
if (Array.IndexOf(args, "--matrix") >= 0)
{
    foreach (int l in new[] { 16, 20, 25, 30, 34, 38 })
        foreach (var m in new[] { "Steady", "Keen", "Sharp", "Fierce", "Relentless" })
        {
            var s = new Situations(teams).Even(l);
            var r = Simulation.Fight([.. Enumerable.Range(0, 1000).Select(i => s.Make(i) with { Manner = m })], threads);
            Console.WriteLine($"{l} {m} {r.Average(x => x.PlayerWon ? 100 : 0):0} {r.Average(x => x.Seconds):0} {r.Max(x => x.Seconds):0}");
        }
    return 0;
}
if (Array.IndexOf(args, "--tail") >= 0)
{
    foreach (int l in new[] { 12, 30 })
    {
        var d = new Duels(teams, l);
        var bouts = Enumerable.Range(0, 10000).Select(i => d.Make(i, Habits.Average)).ToList();
        var r = Simulation.Fight(bouts, threads);
        foreach (int i in Enumerable.Range(0, 10000).OrderByDescending(i => r[i].Seconds).Take(40))
            Console.WriteLine($"{l} {r[i].Seconds:0} {r[i].PlayerWon} {i} {teams.Aliens[bouts[i].Players[0].Alien].BaseID}{bouts[i].Players[0].Form} {teams.Aliens[bouts[i].Opponents[0].Alien].BaseID}{bouts[i].Opponents[0].Form}");
        foreach (int s in new[] { 150, 180, 210, 240, 300 }) Console.WriteLine($"{s}: {r.Count(x => x.Seconds > s)}");
    }
    return 0;
}

var report = new BalanceReport(teams, threads);
if (Array.IndexOf(args, "--sit") < 0) report.TellAliens(level > 0 ? [level] : [1, 12, 25, 30], fights);
int some = Option("--s", Math.Min(2000, fights));
report.TellSituations(some);
report.TellAdvantages(some);
report.TellResult();
return report.HasTroubles ? 1 : 0;

int Option(string name, int otherwise)
{
    int at = Array.IndexOf(args, name);
    return at >= 0 && at + 1 < args.Length ? int.Parse(args[at + 1]) : otherwise;
}
