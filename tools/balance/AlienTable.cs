namespace Vell.Balance;

/// <summary>The results of each alien, both when the player uses it and when the computer does.</summary>
public sealed class AlienTable
{
    /// <summary>The battles of each alien on the player's side and on the computer's. Keys are indices into <see cref="Teams.Aliens"/>.</summary>
    readonly ILookup<int, BattleReport> playerReports, computerReports;

    /// <param name="setups">Battles between teams that each consist of a single kind of alien.</param>
    /// <param name="reports">The results of these battles, in the same order.</param>
    public AlienTable(IReadOnlyList<BattleSetup> setups, IReadOnlyList<BattleReport> reports)
    {
        playerReports = Enumerable.Range(0, setups.Count).ToLookup(i => setups[i].PlayerAliens[0].Alien, i => reports[i]);
        computerReports = Enumerable.Range(0, setups.Count).ToLookup(i => setups[i].OpponentAliens[0].Alien, i => reports[i]);
    }

    /// <summary>Returns the share of battles that the player wins with the alien, between 0 and 1.</summary>
    public float GetPlayerWinRate(int alien) => playerReports[alien].Select(report => report.PlayerWon ? 1f : 0).DefaultIfEmpty().Average();

    /// <summary>Returns the share of battles that the computer wins with the alien, between 0 and 1.</summary>
    public float GetComputerWinRate(int alien) => computerReports[alien].Select(report => report.PlayerWon ? 0 : 1f).DefaultIfEmpty().Average();

    public float GetMeanWinRate(int alien) => (GetPlayerWinRate(alien) + GetComputerWinRate(alien)) / 2;

    /// <summary>Returns how often the player performs an action in a battle with the alien, on average.</summary>
    public double GetActionsPerBattle(int alien, Func<ActionCounts, int> getCount) =>
        playerReports[alien].Select(report => getCount(report.Course.Player)).DefaultIfEmpty().Average();
}
