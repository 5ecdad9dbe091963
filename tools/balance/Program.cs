using Vell.Balance;
using Vell.Game.Battle;

// README.md in this folder explains the options.
const int DefaultDuelLevel = 12;

// A full run reports on aliens, situations and advantages. The last two may be less precise, so they use at most this many battles per line.
const int MaxBattlesPerSituation = 2000;

// A level of 0 stands for several levels.
int battleCount = GetNumber("--fights", 10_000), threads = GetNumber("--threads", Environment.ProcessorCount), level = GetNumber("--level", 0);
var teams = new Teams(new(ContentFolder.Default));

if (GetNumber("--follow", -1) is >= 0 and var battleNumber)
{
    Commentary.PrintBattle(teams, new Duels(teams, level > 0 ? level : DefaultDuelLevel).Make(battleNumber, Habits.Average));
    return 0;
}

var report = new BalanceReport(teams, threads, firstBattle: GetNumber("--first", 0));
int[] levels = level > 0 ? [level] : [1, DefaultDuelLevel, 25, 30];
if (GetNumber("--duels", 0) is > 0 and var duelsPerLevel)
{
    report.PrintAliens(levels, duelsPerLevel);
    return report.HasProblems ? 1 : 0;
}
if (GetNumber("--even", 0) is > 0 and var battlesPerLevel)
{
    var situations = new Situations(teams);
    var player = Habits.Average with
    {
        WantedTiles = FindOption("--seek") switch
        {
            "strikes" => TileEffectKind.Strikes,
            "speed" => TileEffectKind.ChargesAllAbilities,
            "abilities" => TileEffectKind.ChargesAbility,
            null => null,
            var other => throw new ArgumentException($"--seek takes strikes, speed or abilities, not '{other}'"),
        },
        SwapsTo = FindOption("--change") is { } swapChoice ? Enum.Parse<SwapChoice>(swapChoice, ignoreCase: true) : SwapChoice.Best,
    };
    var evenBattles = (level > 0 ? [situations.Even(level)] : situations.AllEven)
        .Select(situation => situation with { Make = seed => situation.Make(seed) with { Habits = player } });
    report.PrintSituations(evenBattles, battlesPerLevel);
    return report.HasProblems ? 1 : 0;
}
if (GetNumber("--story", 0) is > 0 and var battlesPerPlanet)
{
    report.PrintSituations(new Situations(teams).Planets, battlesPerPlanet);
    return 0;
}
if (GetNumber("--bouts", 0) is > 0 and var repetitions)
{
    // The last bout of each planet, and the final bouts of the circus tents.
    var battles = TrialBout.GetLastBoutsOfPlanets(teams.Resources);
    if (FindOption("--name") is { } names) battles = names.Split(',').Select(name => TrialBout.Find(teams.Resources, name));
    float? restSeconds = GetNumber("--rest", 0) is > 0 and var milliseconds ? milliseconds / 1000f : null;
    return new StarMapBattles(threads, GetNumber("--first", 0), restSeconds, withoutScripting: args.Contains("--plain")).Run([.. battles], repetitions) ? 0 : 1;
}
if (GetNumber("--newcomers", 0) is > 0 and var playerCount)
{
    var players = new PlayersReport(threads, GetNumber("--first", 0));
    if (GetNumber("--days", 0) is > 0 and var days) players.PrintWeeks(playerCount, days);
    else players.PrintFirstHour(playerCount);
    return 0;
}
report.PrintAliens(levels, battleCount);
report.PrintSituations(new Situations(teams).All, Math.Min(MaxBattlesPerSituation, battleCount));
report.PrintAdvantages(Math.Min(MaxBattlesPerSituation, battleCount));
report.PrintResult();
return report.HasProblems ? 1 : 0;

int GetNumber(string name, int defaultValue) => FindOption(name) is { } number ? int.Parse(number) : defaultValue;

// Returns the argument after the option. Null if there is none.
string? FindOption(string name)
{
    int index = Array.IndexOf(args, name);
    return index >= 0 && index + 1 < args.Length ? args[index + 1] : null;
}
