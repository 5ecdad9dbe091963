namespace Vell.Balance;

/// <summary>How hard a last bout should be.</summary>
/// <param name="Rest">Seconds that the robot looks at the board after each move.</param>
/// <param name="Wins">The percentage that it wins then.</param>
public readonly record struct LastBout(float Rest, int Wins)
{
    /// <summary>Who fights at the first two planets is new to the game, and slow.</summary>
    const float Learner = 2.3f, Player = 1.5f;

    static readonly Dictionary<string, LastBout> known = new()
    {
        ["LightsOut"] = new(Learner, 80),
        ["RoundAndRound"] = new(Learner, 61),
        ["HotTemper"] = new(Player, 73),
        ["SleepyBuds"] = new(Player, 88),
        ["MarketDay"] = new(Player, 81),
        ["LastBeacon"] = new(Player, 68),
        ["CircusWaterBossSorrel"] = new(Player, 87),
        ["CircusWindBossUmbra"] = new(Player, 75),
        ["CircusFireBossDrosk"] = new(Player, 70),
        ["CircusLeafBossIsha"] = new(Player, 68),
    };

    /// <summary>Of any other bout nothing is expected.</summary>
    public static LastBout Find(string name) => known.GetValueOrDefault(name, new(Player, Wins: -1));
}
