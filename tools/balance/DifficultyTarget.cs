namespace Vell.Balance;

/// <summary>The target for how hard the last battle of a planet or a circus tent is.</summary>
/// <param name="Rest">How long the robot that plays it rests after each move, in seconds.</param>
/// <param name="Wins">How often the robot should win with that rest, in percent. -1 if there is no target.</param>
public readonly record struct DifficultyTarget(float Rest, int Wins)
{
    /// <summary>Rests after a move, in seconds. Players on the first two planets are new to the game and slower.</summary>
    const float NewcomerRest = 2.3f, UsualRest = 1.5f;

    /// <summary>The targets by the name of the battle.</summary>
    static readonly Dictionary<string, DifficultyTarget> targets = new()
    {
        ["LightsOut"] = new(NewcomerRest, 80),
        ["RoundAndRound"] = new(NewcomerRest, 61),
        ["HotTemper"] = new(UsualRest, 73),
        ["SleepyBuds"] = new(UsualRest, 88),
        ["MarketDay"] = new(UsualRest, 81),
        ["LastBeacon"] = new(UsualRest, 68),
        ["CircusWaterBossSorrel"] = new(UsualRest, 87),
        ["CircusWindBossUmbra"] = new(UsualRest, 75),
        ["CircusFireBossDrosk"] = new(UsualRest, 70),
        ["CircusLeafBossIsha"] = new(UsualRest, 68),
    };

    /// <summary>Returns the target for a battle. Those that aren't listed above have the usual rest and no target.</summary>
    public static DifficultyTarget Find(string name) => targets.GetValueOrDefault(name, new(UsualRest, Wins: -1));
}
