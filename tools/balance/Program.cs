/*
 * Turns the command line into one run of the simulator and its result into an exit code. The
 * options are checked for combinations that make no sense before the teams are loaded. Then each
 * mode has a branch that does its work and returns, so the code at the end is reached only when no
 * other mode has taken over, and makes the full run. Most branches share the teams, the report,
 * the thread count and the first battle number that are set up before them.
 */
using Vell.Balance;
using Vell.Game.Battle;
using Vell.Tools;

const string Usage = """
    Simulates battles and shows how fair they are. Values outside their target are marked with <--. tools/balance/README.md explains them.

    Usage: dotnet run -c Release --project tools/balance -- [options]

      --fights N        simulate N battles at each level, and report on aliens, situations and advantages (default: 10000)
      --duels N         let only aliens fight each other, N battles at each level
      --even N          simulate only random teams of equal strength, N battles at each level
      --seek TILES      with --even: let the player look only for strikes, speed or abilities
      --change ALIEN    with --even: let the player swap in the best alien, the worst or never (default: best)
      --story N         simulate only the opponents on the star map, N battles on each planet
      --bouts N         play only the last battles of planets and circus tents, N times each, in the real game
      --name A,B        with --bouts: play only these battles
      --plain           with --bouts: leave out the special rules
      --rest N          with --bouts: let the robot look at the board for N milliseconds after each move
      --newcomers N     simulate only the first hour of N new players
      --days N          with --newcomers: simulate N days instead of an hour
      --follow N        only describe what happens in battle number N
      --level N         use only this level
      --first N         start at battle number N, for other random battles (default: 0)
      --threads N       use N processor cores (default: all)
    """;

// The modes select what is simulated; without one, it is a full run.
string[] modes = ["--fights", "--duels", "--even", "--story", "--bouts", "--newcomers", "--follow"];
string[] names = [.. modes, "--level", "--first", "--threads", "--seek", "--change", "--name", "--rest", "--days"];
var options = new ToolOptions(args, Usage, names, "--plain");
if (modes.Count(options.Has) > 1) throw options.Fail($"Only one of {string.Join(", ", modes)} can be used at a time");
// Each pair is an option and the mode without which it would have no effect: --days 7 alone ends
// with "--days needs --newcomers".
foreach (var (name, needed) in new[] { ("--seek", "--even"), ("--change", "--even"), ("--name", "--bouts"), ("--plain", "--bouts"), ("--rest", "--bouts"), ("--days", "--newcomers") })
    if (options.Has(name) && !options.Has(needed)) throw options.Fail($"{name} needs {needed}");

// The branches of these modes don't read the level, so the option would be ignored without notice.
if (options.Has("--level") && new[] { "--story", "--bouts", "--newcomers" }.FirstOrDefault(options.Has) is { } mode) throw options.Fail($"--level can't be used with {mode}");

// Also the level of the battle that --follow describes if --level is missing.
const int DefaultDuelLevel = 12;

// A full run reports on aliens, situations and advantages. The last two may be less precise, so they use at most this many battles per line.
const int MaxBattlesPerSituation = 2000;

var teams = new Teams(new(ContentFolder.Default));
// A level of 0 stands for several levels.
int level = options.GetNumber("--level", 0, least: 0, most: teams.MaxLevel), battleCount = options.GetNumber("--fights", 10_000);
// The first number is a battle number for the reports, but the seed of the first player with
// --newcomers.
int threads = options.GetNumber("--threads", Environment.ProcessorCount), first = options.GetNumber("--first", 0, least: 0);

// The default is -1 rather than 0 as in the other modes, because 0 is a valid battle number.
// --first isn't added to it.
if (options.GetNumber("--follow", -1, least: 0) is >= 0 and var battleNumber)
{
    Commentary.PrintBattle(teams, new Duels(teams, level > 0 ? level : DefaultDuelLevel).Make(battleNumber, Habits.Average));
    return 0;
}

var report = new BalanceReport(teams, threads, firstBattle: first);
// Without --level, the number of battles applies to each of four levels, so --duels 500 simulates
// 2000.
int[] levels = level > 0 ? [level] : [1, DefaultDuelLevel, 25, 30];
if (options.GetNumber("--duels", 0) is > 0 and var duelsPerLevel)
{
    report.PrintAliens(levels, duelsPerLevel);
    // Must be read after printing, as it tells whether the report found problems. A script can
    // rely on the exit code.
    return report.HasProblems ? 1 : 0;
}
if (options.GetNumber("--even", 0) is > 0 and var battlesPerLevel)
{
    var situations = new Situations(teams);
    // Without --seek and --change this equals Habits.Average, since null and Best are the defaults
    // of the two properties. An unknown value throws here, before any battle is simulated.
    var player = Habits.Average with
    {
        WantedTiles = options.Find("--seek") switch
        {
            "strikes" => TileEffectKind.Strikes,
            "speed" => TileEffectKind.ChargesAllAbilities,
            "abilities" => TileEffectKind.ChargesAbility,
            null => null,
            var other => throw options.Fail($"--seek must be strikes, speed or abilities, not '{other}'"),
        },
        SwapsTo = options.Find("--change")?.ToLowerInvariant() switch
        {
            "best" or null => SwapChoice.Best,
            "worst" => SwapChoice.Worst,
            "never" => SwapChoice.Never,
            var other => throw options.Fail($"--change must be best, worst or never, not '{other}'"),
        },
    };
    // Replaces only the habits and keeps the teams of each situation. The lambda calls Make of the
    // situation it was given, not of the changed copy, so it doesn't call itself.
    var evenBattles = (level > 0 ? [situations.Even(level)] : situations.AllEven)
        .Select(situation => situation with { Make = seed => situation.Make(seed) with { Habits = player } });
    report.PrintSituations(evenBattles, battlesPerLevel);
    return report.HasProblems ? 1 : 0;
}
if (options.GetNumber("--story", 0) is > 0 and var battlesPerPlanet)
{
    report.PrintSituations(new Situations(teams).Planets, battlesPerPlanet);
    // Returns 0 whatever the report found, unlike --duels and --even.
    return 0;
}
if (options.GetNumber("--bouts", 0) is > 0 and var repetitions)
{
    // The last bout of each planet, and the final bouts of the circus tents.
    var battles = TrialBout.GetLastBoutsOfPlanets(teams.Resources);
    // Names are separated by commas alone, so a space after a comma stays part of the name. Select
    // is lazy: FindBattle runs when the list is built for Run, so an unknown name still stops the
    // program before the first battle.
    if (options.Find("--name") is { } battleNames) battles = battleNames.Split(',').Select(FindBattle);
    // 1500 becomes 1.5 seconds. 0 counts as if the option were missing and gives null, which sets
    // no rest here.
    float? restSeconds = options.GetNumber("--rest", 0, least: 0) is > 0 and var milliseconds ? milliseconds / 1000f : null;
    return new StarMapBattles(threads, first, restSeconds, withoutScripting: options.Has("--plain")).Run([.. battles], repetitions) ? 0 : 1;
}
if (options.GetNumber("--newcomers", 0) is > 0 and var playerCount)
{
    var players = new PlayersReport(threads, first);
    // Without --days, or with 0, the first hour is simulated instead.
    if (options.GetNumber("--days", 0) is > 0 and var days) players.PrintWeeks(playerCount, days);
    else players.PrintFirstHour(playerCount);
    return 0;
}
report.PrintAliens(levels, battleCount);
// With the default of 10000 battles this is 2000, while --fights 500 stays at 500.
report.PrintSituations(new Situations(teams).All, Math.Min(MaxBattlesPerSituation, battleCount));
report.PrintAdvantages(Math.Min(MaxBattlesPerSituation, battleCount));
report.PrintResult();
return report.HasProblems ? 1 : 0;

// Turns the exception for a name that isn't found into an error about the options that shows the
// name as typed. Other exceptions pass through.
TrialBout FindBattle(string name)
{
    try
    {
        return TrialBout.Find(teams.Resources, name);
    }
    catch (InvalidOperationException)
    {
        throw options.Fail($"Unknown battle '{name}': './play --scene bouts' lists all battles");
    }
}
