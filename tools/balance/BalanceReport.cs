namespace Vell.Balance;

/// <summary>Fights whole series of bouts and writes down how they went.</summary>
sealed class BalanceReport(Teams teams, int threads)
{
    const int MostTroublesShown = 10;

    int troubles;

    /// <summary>Something was logged, or a bout had no end.</summary>
    public bool HasTroubles => troubles > 0;

    public void TellAliens(Duels duels, int fights)
    {
        var bouts = Enumerable.Range(0, fights).Select(i => duels.Make(i, Habits.Average)).ToList();
        var reports = Fight(bouts);
        var table = new AlienTable(teams.Aliens.Count);
        for (int i = 0; i < fights; i++) table.Add(bouts[i], reports[i]);
        table.Print(teams.Aliens);
        Console.WriteLine();
        Summarise(Habits.Average.Name, reports);
    }

    public void TellHabits(Duels duels, Habits habits, int fights) =>
        Summarise(habits.Name, Fight([.. Enumerable.Range(0, fights).Select(i => duels.Make(i, habits))]));

    public void TellSituations(int fights)
    {
        Console.WriteLine("\nrandom teams           aim          wins  seconds");
        foreach (var situation in new Situations(teams).All)
        {
            var reports = Fight([.. Enumerable.Range(0, fights).Select(situation.Make)]);
            Console.WriteLine($"{situation.Name,-22} {situation.Aim,-10} {Wins(reports),6:0 %} {reports.Average(report => report.Seconds),8:0}");
        }
    }

    BattleReport[] Fight(List<Bout> bouts)
    {
        var reports = Simulation.Fight(bouts, threads, (bout, entry) => Trouble(bout, $"{entry.Text}\n{entry.Error}"));
        for (int i = 0; i < reports.Length; i++)
            if (!reports[i].HasEnded) Trouble(bouts[i], "no end");
        return reports;
    }

    void Trouble(Bout bout, string what)
    {
        if (Interlocked.Increment(ref troubles) > MostTroublesShown) return;
        Console.WriteLine($"Bout {bout.Seed}, {NameOf(bout.Players[0])} against {NameOf(bout.Opponents[0])}: {what}");
    }

    string NameOf(Fighter fighter) => teams.Aliens[fighter.Alien].BaseID;

    static void Summarise(string name, BattleReport[] reports)
    {
        float[] lengths = [.. reports.Select(report => report.Seconds).Order()];
        Console.WriteLine($"{name,-10} wins {Wins(reports),4:0 %}   {lengths.Average(),4:0} s "
            + $"(half of them {lengths[lengths.Length / 4]:0} to {lengths[lengths.Length * 3 / 4]:0}, longest {lengths[^1]:0})");
    }

    static float Wins(BattleReport[] reports) => reports.Average(report => report.PlayerWon ? 1f : 0);
}
