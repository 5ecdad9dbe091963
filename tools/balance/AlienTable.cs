namespace Vell.Balance;

/// <summary>How each alien does in the player's hands and in the computer's.</summary>
public sealed class AlienTable
{
    readonly ILookup<int, BattleReport> players, computers;

    public AlienTable(IReadOnlyList<Bout> bouts, IReadOnlyList<BattleReport> reports)
    {
        players = Enumerable.Range(0, bouts.Count).ToLookup(i => bouts[i].Players[0].Alien, i => reports[i]);
        computers = Enumerable.Range(0, bouts.Count).ToLookup(i => bouts[i].Opponents[0].Alien, i => reports[i]);
    }

    /// <summary>The share of bouts that it wins.</summary>
    public float GetPlayerWinRate(int alien) => players[alien].Select(report => report.PlayerWon ? 1f : 0).DefaultIfEmpty().Average();
    public float GetComputerWinRate(int alien) => computers[alien].Select(report => report.PlayerWon ? 0 : 1f).DefaultIfEmpty().Average();
    public float GetMeanWinRate(int alien) => (GetPlayerWinRate(alien) + GetComputerWinRate(alien)) / 2;

    /// <summary>How often the player does something in a bout with it.</summary>
    public double PerBout(int alien, Func<ActionCounts, int> deed) =>
        players[alien].Select(report => deed(report.Course.Player)).DefaultIfEmpty().Average();
}
