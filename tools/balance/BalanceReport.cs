namespace Vell.Balance;

/// <summary>Simulates series of battles and prints their results, each beside its target.</summary>
/// <param name="firstBattle">The number of the first battle of each series. The same number always gives the same battle.</param>
sealed class BalanceReport(Teams teams, int threads, int firstBattle)
{
    const int MaxProblemsShown = 10;

    /// <summary>The most battles that are simulated with newcomers and experts, at each level.</summary>
    const int MaxBattlesForOtherHabits = 500;

    /// <summary>The deficit after which a win counts as a comeback, as a share of the full health.</summary>
    const float FarBehind = .2f;

    /// <summary>The share of battles that each alien should win, as the mean of its results for the player and for the computer.</summary>
    static readonly TargetRange fairWinRate = new(.42f, .58f);

    /// <summary>How long the longest battle may be, in seconds.</summary>
    static readonly TargetRange acceptableSeconds = new(0, 300);

    /// <summary>How much an advantage should add to the share of battles won: about 15 percentage points.</summary>
    static readonly TargetRange advantageWorth = new(.12f, .18f);

    int problemCount, missedTargets;

    /// <summary>Whether a battle logged a warning or an error, or didn't end.</summary>
    public bool HasProblems => problemCount > 0;

    public void PrintAliens(int[] levels, int battleCount)
    {
        var tables = new List<AlienTable>();
        Console.WriteLine("Three aliens of one kind against three of another");
        Console.WriteLine($"{"level, player",-30} {"won",5}  {"seconds",7}   {"longest",7} (target: {FormatRange(acceptableSeconds)})");
        foreach (int level in levels)
        {
            var duels = new Duels(teams, level);
            tables.Add(PrintDuels(duels, level, battleCount));
            foreach (var habits in new[] { Habits.Newcomer, Habits.Expert })
                PrintSummary($"level {level}, {habits.Name}", Simulate(index => duels.Make(index, habits), Math.Min(MaxBattlesForOtherHabits, battleCount)));
        }

        Console.WriteLine($"\nBattles won by each alien, in percent: when the player has it, when the computer has it, and the mean (target: {FormatRange(fairWinRate, scale: 100)})");
        PrintEachAlien(levels, tables, (table, alien) =>
            $"{table.GetPlayerWinRate(alien) * 100,3:0} {table.GetComputerWinRate(alien) * 100,3:0} {table.GetMeanWinRate(alien) * 100,4:0}{CheckTarget(fairWinRate, table.GetMeanWinRate(alien))}");
        Console.WriteLine("\nHow often the player does something in a battle with each alien: use its first, second and third ability, and swap aliens");
        PrintEachAlien(levels, tables, (table, alien) => $"{table.GetActionsPerBattle(alien, counts => counts.First):0.0} {table.GetActionsPerBattle(alien, counts => counts.Second):0.0} "
            + $"{table.GetActionsPerBattle(alien, counts => counts.Third):0.0}  {table.GetActionsPerBattle(alien, counts => counts.Swaps):0.0}");
    }

    /// <summary>Prints a row for each alien, the strongest first, with a column for each level.</summary>
    void PrintEachAlien(int[] levels, List<AlienTable> tables, Func<AlienTable, int, string> format)
    {
        Console.WriteLine($"{"",-20}{string.Concat(levels.Select(level => $"{"level " + level,-19}"))}");
        foreach (int alien in Enumerable.Range(0, teams.Aliens.Count).OrderByDescending(alien => tables.Average(table => table.GetMeanWinRate(alien))))
        {
            var results = tables.Select(table => $"{format(table, alien),-19}");
            Console.WriteLine($"{teams.Aliens[alien].BaseID,-12} {teams.Aliens[alien].AlienType!.AlienTypeId,-6} {string.Concat(results)}");
        }
    }

    public void PrintSituations(IEnumerable<Situation> situations, int battleCount)
    {
        Console.WriteLine("\nRandom teams. Decided early: the winner led from the first third on. Turned: the winner was once behind by 20 % of the health");
        Console.WriteLine("                          won  target        seconds  target        longest  decided early  turned");
        foreach (var situation in situations)
        {
            var reports = Simulate(situation.Make, battleCount);
            float winRate = GetWinRate(reports), seconds = reports.Average(report => report.Seconds), longest = GetLongest(reports);
            string secondsTarget = situation.Seconds is { } target ? CheckAndFormat(target, seconds) : "";
            Console.WriteLine($"{situation.Name,-22} {winRate * 100,4:0} %  {CheckAndFormat(situation.WinRate, winRate, scale: 100),-12} {seconds,8:0}  {secondsTarget,-12} "
                + $"{longest,8:0}{CheckTarget(acceptableSeconds, longest),-3} {GetShare(reports, IsDecidedEarly) * 100,10:0} %  {GetShare(reports, IsComeback) * 100,4:0} %");
        }
    }

    public void PrintAdvantages(int battleCount)
    {
        Console.WriteLine("\nBattles won when the player has an advantage, when the opponent has it, and what it is worth: half the difference");
        Console.WriteLine("                       player  opponent  worth  target");
        foreach (var advantage in new Situations(teams).Advantages)
        {
            float with = GetWinRate(Simulate(advantage.With, battleCount)), against = GetWinRate(Simulate(advantage.Against, battleCount)), worth = (with - against) / 2;
            Console.WriteLine($"{advantage.Name,-22} {with * 100,4:0} %  {against * 100,6:0} %  {worth * 100,5:0}  {CheckAndFormat(advantageWorth, worth, scale: 100)}");
        }
    }

    public void PrintResult() => Console.WriteLine(missedTargets == 0 ? "\nAll targets are met" : $"\n{missedTargets} targets are missed, each marked with <--");

    AlienTable PrintDuels(Duels duels, int level, int battleCount)
    {
        var setups = Enumerable.Range(firstBattle, battleCount).Select(i => duels.Make(i, Habits.Average)).ToList();
        var reports = Simulate(setups);
        PrintSummary($"level {level}, {Habits.Average.Name}", reports);
        return new(setups, reports);
    }

    BattleReport[] Simulate(Func<int, BattleSetup> make, int battleCount) => Simulate([.. Enumerable.Range(firstBattle, battleCount).Select(make)]);

    BattleReport[] Simulate(IReadOnlyList<BattleSetup> setups)
    {
        var reports = Simulation.Fight(setups, threads, (setup, entry) => ReportProblem(setup, $"{entry.Text}\n{entry.Error}"));
        for (int i = 0; i < reports.Length; i++)
            if (!reports[i].HasEnded) ReportProblem(setups[i], "it didn't end");
        return reports;
    }

    void ReportProblem(BattleSetup setup, string text)
    {
        if (Interlocked.Increment(ref problemCount) > MaxProblemsShown) return;
        Console.WriteLine($"Battle {setup.Seed}, {GetName(setup.PlayerAliens[0])} against {GetName(setup.OpponentAliens[0])}: {text}");
    }

    string GetName(Fighter fighter) => teams.Aliens[fighter.Alien].BaseID;

    void PrintSummary(string name, BattleReport[] reports)
    {
        float longest = GetLongest(reports);
        Console.WriteLine($"{name,-28} {GetWinRate(reports) * 100,5:0} %  {reports.Average(report => report.Seconds),7:0}   {longest,7:0}{CheckTarget(acceptableSeconds, longest)}");
    }

    /// <summary>Returns a mark if the target is missed, and counts it.</summary>
    string CheckTarget(TargetRange target, float value)
    {
        if (target.IsMetBy(value)) return "";
        missedTargets++;
        return "<--";
    }

    /// <param name="scale">The factor for the printed range: 100 for shares that are printed in percent.</param>
    string CheckAndFormat(TargetRange target, float value, float scale = 1) => $"{FormatRange(target, scale)} {CheckTarget(target, value)}";

    static string FormatRange(TargetRange target, float scale = 1) => $"{target.From * scale:0} to {target.To * scale:0}";
    static float GetLongest(BattleReport[] reports) => reports.Max(report => report.Seconds);

    static float GetWinRate(BattleReport[] reports) => GetShare(reports, report => report.PlayerWon);
    static float GetShare<T>(IReadOnlyList<T> reports, Func<T, bool> condition) => reports.Average(report => condition(report) ? 1f : 0);

    /// <summary>Whether the winner took the lead in the first third of the battle and never lost it.</summary>
    static bool IsDecidedEarly(BattleReport report) => report.Course.WinnerAheadSince < report.Seconds / 3;

    /// <summary>Whether the winner was far behind at some point.</summary>
    static bool IsComeback(BattleReport report) => report.Course.LargestDeficit > FarBehind;
}
