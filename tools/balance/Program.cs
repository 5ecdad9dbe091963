using Vell.Balance;
using Vell.Game.Battle;

const int UsualLevel = 12;
int fights = Option("--fights", 10_000), threads = Option("--threads", Environment.ProcessorCount), level = Option("--level", 0);
var teams = new Teams(new(ContentFolder.Default));

if (Option("--follow", -1) is >= 0 and var boutNumber)
{
    Commentary.Follow(teams, new Duels(teams, level > 0 ? level : UsualLevel).Make(boutNumber, Habits.Average));
    return 0;
}

var report = new BalanceReport(teams, threads, Option("--first", 0));
int[] levels = level > 0 ? [level] : [1, UsualLevel, 25, 30];
if (Option("--duels", 0) is > 0 and var duelCount)
{
    report.PrintAliens(levels, duelCount);
    return report.HasTroubles ? 1 : 0;
}
if (Option("--even", 0) is > 0 and var boutsPerLevel)
{
    var situations = new Situations(teams);
    var player = Habits.Average with
    {
        Seeks = FindText("--seek") switch
        {
            "strikes" => TileEffectKind.Strikes,
            "speed" => TileEffectKind.ChargesAllAbilities,
            "abilities" => TileEffectKind.ChargesAbility,
            null => null,
            var other => throw new ArgumentException($"--seek takes strikes, speed or abilities, not '{other}'"),
        },
        Changes = FindText("--change") is { } change ? Enum.Parse<SwapChoice>(change, ignoreCase: true) : SwapChoice.Best,
    };
    var even = (level > 0 ? [situations.Even(level)] : situations.AllEven)
        .Select(situation => situation with { Make = seed => situation.Make(seed) with { Habits = player } });
    report.PrintSituations(even, boutsPerLevel);
    return report.HasTroubles ? 1 : 0;
}
if (Option("--story", 0) is > 0 and var boutsPerPlanet)
{
    report.PrintSituations(new Situations(teams).Planets, boutsPerPlanet);
    return 0;
}
if (Option("--bouts", 0) is > 0 and var boutsOnBoard)
{
    var bouts = TrialBout.GetFinalBouts(teams.Resources);
    if (FindText("--name") is { } names) bouts = names.Split(',').Select(name => TrialBout.Find(teams.Resources, name));
    float? rest = Option("--rest", 0) is > 0 and var milliseconds ? milliseconds / 1000f : null;
    return new StarMapBattles(threads, Option("--first", 0), rest, plain: args.Contains("--plain")).Run([.. bouts], boutsOnBoard) ? 0 : 1;
}
if (Option("--newcomers", 0) is > 0 and var newcomers)
{
    var players = new PlayersReport(threads, Option("--first", 0));
    if (Option("--days", 0) is > 0 and var days) players.PrintWeeks(newcomers, days);
    else players.PrintFirstHour(newcomers);
    return 0;
}
report.PrintAliens(levels, fights);
report.PrintSituations(new Situations(teams).All, Math.Min(2000, fights));
report.PrintAdvantages(Math.Min(2000, fights));
report.PrintResult();
return report.HasTroubles ? 1 : 0;

int Option(string name, int defaultValue) => FindText(name) is { } number ? int.Parse(number) : defaultValue;

string? FindText(string name)
{
    int index = Array.IndexOf(args, name);
    return index >= 0 && index + 1 < args.Length ? args[index + 1] : null;
}
