using Vell.Balance;

const int UsualLevel = 12;
int fights = Option("--fights", 10_000), threads = Option("--threads", Environment.ProcessorCount), level = Option("--level", 0);
var teams = new Teams(new(ContentFolder.Default));

if (Option("--follow", -1) is >= 0 and var followed)
{
    Commentary.Follow(teams, new Duels(teams, level > 0 ? level : UsualLevel).Make(followed, Habits.Average));
    return 0;
}

var report = new BalanceReport(teams, threads, Option("--first", 0));
int[] levels = level > 0 ? [level] : [1, UsualLevel, 25, 30];
if (Option("--duels", 0) is > 0 and var ofAliens)
{
    report.TellAliens(levels, ofAliens);
    return report.HasTroubles ? 1 : 0;
}
if (Option("--even", 0) is > 0 and var atEachLevel)
{
    report.TellSituations(new Situations(teams).AllEven, atEachLevel);
    return report.HasTroubles ? 1 : 0;
}
if (Option("--story", 0) is > 0 and var onEach)
{
    report.TellSituations(new Situations(teams).Planets, onEach);
    return 0;
}
if (Option("--bouts", 0) is > 0 and var onBoard)
{
    var bouts = TrialBout.LastOnes(teams.Resources);
    if (Array.IndexOf(args, "--name") is >= 0 and var at) bouts = args[at + 1].Split(',').Select(name => TrialBout.Find(teams.Resources, name));
    float? rest = Option("--rest", 0) is > 0 and var milliseconds ? milliseconds / 1000f : null;
    return new BoardBouts(threads, Option("--first", 0), rest, plain: args.Contains("--plain")).Tell([.. bouts], onBoard) ? 0 : 1;
}
if (Option("--newcomers", 0) is > 0 and var newcomers)
{
    var players = new PlayersReport(threads, Option("--first", 0));
    if (Option("--days", 0) is > 0 and var days) players.TellWeeks(newcomers, days);
    else players.TellFirstHour(newcomers);
    return 0;
}
report.TellAliens(levels, fights);
report.TellSituations(new Situations(teams).All, Math.Min(2000, fights));
report.TellAdvantages(Math.Min(2000, fights));
report.TellResult();
return report.HasTroubles ? 1 : 0;

int Option(string name, int otherwise)
{
    int at = Array.IndexOf(args, name);
    return at >= 0 && at + 1 < args.Length ? int.Parse(args[at + 1]) : otherwise;
}
