namespace Vell.Balance;

/// <summary>Simulates many battles in parallel.</summary>
public static class Simulation
{
    [ThreadStatic] static Teams? teams;

    /// <summary>Simulates the battles and returns their reports in the same order.</summary>
    /// <param name="onProblem">Called on any thread with each warning or error that a battle logs.</param>
    public static BattleReport[] Fight(IReadOnlyList<BattleSetup> setups, int threads, Action<BattleSetup, LogEntry>? onProblem = null) =>
        Run(setups.Count, threads, i => Fight(setups[i], onProblem));

    /// <summary>Simulates one battle. All battles on the same thread share their loaded resources.</summary>
    public static BattleReport Fight(BattleSetup setup, Action<BattleSetup, LogEntry>? onProblem = null)
    {
        teams ??= new(new(ContentFolder.Default));
        using var battle = new SimulatedBattle(teams.Resources, teams.CreateEncounter(setup), setup.Habits, setup.Seed);
        var report = battle.Play();
        foreach (var entry in battle.Entries)
            if (entry.Type != LogType.Log) onProblem?.Invoke(setup, entry);
        return report;
    }

    /// <summary>Calls a function with each number from 0 to below the count, on several threads, and returns the results in this order.</summary>
    public static T[] Run<T>(int count, int threads, Func<int, T> simulate)
    {
        var results = new T[count];
        int next = -1;
        var workers = Enumerable.Range(0, threads).Select(_ => new Thread(SimulateNext)).ToList();
        workers.ForEach(static worker => worker.Start());
        workers.ForEach(static worker => worker.Join());
        return results;

        void SimulateNext()
        {
            for (int i; (i = Interlocked.Increment(ref next)) < count;) results[i] = simulate(i);
        }
    }
}
