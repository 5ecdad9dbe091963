namespace Vell.Balance;

/// <summary>Simulates many bouts in parallel.</summary>
public static class Simulation
{
    [ThreadStatic] static Teams? teams;

    /// <summary>Simulates the bouts and returns their reports in the same order.</summary>
    public static BattleReport[] Fight(IReadOnlyList<BattleSetup> bouts, int threads, Action<BattleSetup, LogEntry>? onTrouble = null)
    {
        var reports = new BattleReport[bouts.Count];
        int next = -1;
        var workers = Enumerable.Range(0, threads).Select(_ => new Thread(Work)).ToList();
        workers.ForEach(worker => worker.Start());
        workers.ForEach(worker => worker.Join());
        return reports;

        void Work()
        {
            for (int i; (i = Interlocked.Increment(ref next)) < bouts.Count;) reports[i] = Fight(bouts[i], onTrouble);
        }
    }

    /// <summary>Simulates one bout. All bouts on the same thread share their loaded resources.</summary>
    public static BattleReport Fight(BattleSetup bout, Action<BattleSetup, LogEntry>? onTrouble = null)
    {
        teams ??= new(new(ContentFolder.Default));
        using var battle = new SimulatedBattle(teams.Resources, teams.CreateEncounter(bout), bout.Habits, bout.Seed);
        var report = battle.Play();
        foreach (var entry in battle.Entries)
            if (entry.Type != LogType.Log) onTrouble?.Invoke(bout, entry);
        return report;
    }
}
