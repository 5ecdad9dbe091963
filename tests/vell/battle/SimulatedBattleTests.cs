/*
 * Checks the battle simulation as a whole: 200 seeded bouts must end without error entries and
 * with plausible results, and repeated fights with one seed must agree.
 */
using Vell.Balance;

namespace Vell.Tests.Battle;

public class SimulatedBattleTests
{
    [Fact]
    public void Simulated_battles_end_without_errors_after_a_usual_time_and_with_balanced_wins()
    {
        var duels = new Duels(new(new(ContentFolder.Default)), level: 12);
        // A thread-safe bag, because bouts can run in parallel and report through the same
        // callback.
        var errors = new System.Collections.Concurrent.ConcurrentBag<string>();

        const int Bouts = 200;
        var reports = Simulation.Fight([.. Enumerable.Range(0, Bouts).Select(i => duels.Make(i, Habits.Average))], Environment.ProcessorCount,
            (bout, entry) => errors.Add($"Bout {bout.Seed}: {entry.Text}\n{entry.Error}"));

        Assert.Empty(errors);
        Assert.All(reports, report => Assert.True(report.HasEnded));
        // With 200 bouts, 80 to 150 wins pass, both bounds included.
        Assert.InRange(reports.Count(report => report.PlayerWon), Bouts * .4, Bouts * .75);
        Assert.InRange(reports.Average(report => report.Seconds), 75, 120);
    }

    [Fact]
    public void The_same_seed_gives_the_same_battle()
    {
        var bout = new Duels(new(new(ContentFolder.Default)), level: 12).Make(7, Habits.Average);

        Assert.Equal(Simulation.Fight(bout), Simulation.Fight(bout));
        Assert.NotEqual(Simulation.Fight(bout), Simulation.Fight(bout with { Seed = bout.Seed + 1 }));
    }
}
