namespace Vell.Balance;

/// <summary>How hard the last bout of a planet or a circus tent should be.</summary>
/// <param name="Rest">How long the robot rests after each move, in seconds.</param>
/// <param name="Wins">The percentage of bouts that the robot should win with that rest. -1 if there is no target.</param>
public readonly record struct LastBattleTarget(float Rest, int Wins)
{
    /// <summary>Rests after a move, in seconds. Players on the first two planets are new to the game and slower.</summary>
    const float Learner = 2.3f, Player = 1.5f;

    static readonly Dictionary<string, LastBattleTarget> known = new()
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

    /// <summary>Returns the target for a bout. All bouts that aren't listed above have none.</summary>
    public static LastBattleTarget Find(string name) => known.GetValueOrDefault(name, new(Player, Wins: -1));
}
