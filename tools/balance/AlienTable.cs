namespace Vell.Balance;

/// <summary>The results of each alien, both when the player uses it and when the computer does.</summary>
public sealed class AlienTable
{
    readonly ILookup<int, BattleReport> players, computers;

    public AlienTable(IReadOnlyList<BattleSetup> bouts, IReadOnlyList<BattleReport> reports)
    {
        players = Enumerable.Range(0, bouts.Count).ToLookup(i => bouts[i].Players[0].Alien, i => reports[i]);
        computers = Enumerable.Range(0, bouts.Count).ToLookup(i => bouts[i].Opponents[0].Alien, i => reports[i]);
    }

    /// <summary>Returns the share of bouts that the player wins with the alien, between 0 and 1.</summary>
    public float GetPlayerWinRate(int alien) => players[alien].Select(report => report.PlayerWon ? 1f : 0).DefaultIfEmpty().Average();
    public float GetComputerWinRate(int alien) => computers[alien].Select(report => report.PlayerWon ? 0 : 1f).DefaultIfEmpty().Average();
    public float GetMeanWinRate(int alien) => (GetPlayerWinRate(alien) + GetComputerWinRate(alien)) / 2;

    /// <summary>Returns how often the player performs an action in a bout with the alien, on average.</summary>
    public double PerBout(int alien, Func<ActionCounts, int> getCount) =>
        players[alien].Select(report => getCount(report.Course.Player)).DefaultIfEmpty().Average();
}
