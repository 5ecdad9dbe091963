namespace Vell.Balance;

/// <summary>Simulates series of bouts and prints their results, each beside its target.</summary>
/// <param name="first">The number of the first bout of each series.</param>
sealed class BalanceReport(Teams teams, int threads, int first)
{
    const int MostTroublesShown = 10;
    const float FarBehind = .2f;

    /// <summary>The share of bouts that each alien should win, as the mean of its results for the player and for the computer.</summary>
    static readonly TargetRange fair = new(.42f, .58f);

    /// <summary>How long the longest bout may be, in seconds.</summary>
    static readonly TargetRange bearable = new(0, 300);

    /// <summary>How much an advantage should add to the share of bouts won: about 15 percentage points.</summary>
    static readonly TargetRange noticeable = new(.12f, .18f);

    int troubles, missed;

    /// <summary>Whether a bout logged a warning or an error, or didn't end.</summary>
    public bool HasTroubles => troubles > 0;

    public void PrintAliens(int[] levels, int fights)
    {
        var tables = new List<AlienTable>();
        Console.WriteLine($"three of a kind                 wins   seconds   longest ({Range(bearable)})");
        foreach (int level in levels)
        {
            var duels = new Duels(teams, level);
            tables.Add(PrintDuels(duels, level, fights));
            foreach (var habits in new[] { Habits.Newcomer, Habits.Expert })
                Summarise($"level {level}, {habits.Name}", Fight(count => duels.Make(count, habits), Math.Min(500, fights)));
        }

        Console.WriteLine($"\nwins of each alien, player's / computer's / mean ({Range(fair, 100)} %)");
        PrintEachAlien(levels, tables, (table, alien) =>
            $"{table.GetPlayerWinRate(alien) * 100,3:0} {table.GetComputerWinRate(alien) * 100,3:0} {table.GetMeanWinRate(alien) * 100,4:0}{Mark(fair, table.GetMeanWinRate(alien))}");
        Console.WriteLine("\nwhat the player does in a bout: first / middle / third ability, changes");
        PrintEachAlien(levels, tables, (table, alien) => $"{table.PerBout(alien, counts => counts.First):0.0} {table.PerBout(alien, counts => counts.Middle):0.0} "
            + $"{table.PerBout(alien, counts => counts.Third):0.0}  {table.PerBout(alien, counts => counts.Changes):0.0}");
    }

    void PrintEachAlien(int[] levels, List<AlienTable> tables, Func<AlienTable, int, string> format)
    {
        Console.WriteLine($"{"",-20}{string.Concat(levels.Select(level => $"{"level " + level,-19}"))}");
        foreach (int alien in Enumerable.Range(0, teams.Aliens.Count).OrderByDescending(alien => tables.Average(table => table.GetMeanWinRate(alien))))
        {
            var results = tables.Select(table => $"{format(table, alien),-19}");
            Console.WriteLine($"{teams.Aliens[alien].BaseID,-12} {teams.Aliens[alien].AlienType!.AlienTypeId,-6} {string.Concat(results)}");
        }
    }

    public void PrintSituations(IEnumerable<Situation> situations, int fights)
    {
        Console.WriteLine("\nrandom teams             wins  aim           seconds  aim           longest  over early  turned");
        foreach (var situation in situations)
        {
            var reports = Fight(situation.Make, fights);
            float wins = Wins(reports), seconds = reports.Average(report => report.Seconds), longest = Longest(reports);
            string time = situation.Seconds is { } aim ? FormatAim(aim, seconds) : "";
            Console.WriteLine($"{situation.Name,-22} {wins * 100,4:0} %  {FormatAim(situation.Wins, wins, 100),-12} {seconds,8:0}  {time,-12} "
                + $"{longest,8:0}{Mark(bearable, longest),-3} {Share(reports, IsOverEarly) * 100,7:0} %  {Share(reports, IsTurned) * 100,4:0} %");
        }
    }

    public void PrintAdvantages(int fights)
    {
        Console.WriteLine("\nworth in points          with  against  half the difference");
        foreach (var advantage in new Situations(teams).Advantages)
        {
            float with = Wins(Fight(advantage.With, fights)), against = Wins(Fight(advantage.Against, fights)), worth = (with - against) / 2;
            Console.WriteLine($"{advantage.Name,-22} {with * 100,4:0} %  {against * 100,5:0} %  {worth * 100,5:0}  {FormatAim(noticeable, worth, 100)}");
        }
    }

    public void PrintResult() => Console.WriteLine(missed == 0 ? "\nAll aims are met." : $"\n{missed} aims are missed: <--");

    AlienTable PrintDuels(Duels duels, int level, int fights)
    {
        var bouts = Enumerable.Range(first, fights).Select(i => duels.Make(i, Habits.Average)).ToList();
        var reports = Fight(bouts);
        Summarise($"level {level}, {Habits.Average.Name}", reports);
        return new(bouts, reports);
    }

    BattleReport[] Fight(Func<int, BattleSetup> make, int fights) => Fight([.. Enumerable.Range(first, fights).Select(make)]);

    BattleReport[] Fight(IReadOnlyList<BattleSetup> bouts)
    {
        var reports = Simulation.Fight(bouts, threads, (bout, entry) => ReportTrouble(bout, $"{entry.Text}\n{entry.Error}"));
        for (int i = 0; i < reports.Length; i++)
            if (!reports[i].HasEnded) ReportTrouble(bouts[i], "no end");
        return reports;
    }

    void ReportTrouble(BattleSetup bout, string text)
    {
        if (Interlocked.Increment(ref troubles) > MostTroublesShown) return;
        Console.WriteLine($"Bout {bout.Seed}, {NameOf(bout.Players[0])} against {NameOf(bout.Opponents[0])}: {text}");
    }

    string NameOf(Fighter fighter) => teams.Aliens[fighter.Alien].BaseID;

    void Summarise(string name, BattleReport[] reports)
    {
        float longest = Longest(reports);
        Console.WriteLine($"{name,-28} {Wins(reports) * 100,5:0} %  {reports.Average(report => report.Seconds),7:0}   {longest,7:0}{Mark(bearable, longest)}");
    }

    string Mark(TargetRange aim, float value)
    {
        if (aim.IsMetBy(value)) return "";
        missed++;
        return "<--";
    }

    string FormatAim(TargetRange aim, float value, float unit = 1) => $"{Range(aim, unit)} {Mark(aim, value)}";

    static string Range(TargetRange aim, float unit = 1) => $"{aim.From * unit:0} to {aim.To * unit:0}";
    static float Longest(BattleReport[] reports) => reports.Max(report => report.Seconds);

    static float Wins(BattleReport[] reports) => Share(reports, report => report.PlayerWon);
    static float Share<T>(IReadOnlyList<T> reports, Func<T, bool> condition) => reports.Average(report => condition(report) ? 1f : 0);

    /// <summary>Whether the winner took the lead in the first third of the bout and never lost it.</summary>
    static bool IsOverEarly(BattleReport report) => report.Course.OpenUntil < report.Seconds / 3;

    /// <summary>Whether the winner was far behind at some point.</summary>
    static bool IsTurned(BattleReport report) => report.Course.Behind > FarBehind;
}
