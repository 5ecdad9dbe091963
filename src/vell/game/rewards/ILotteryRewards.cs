namespace Vell.Game.Rewards;

/// <summary>Rewards that are drawn by chance.</summary>
public interface ILotteryRewards
{
    List<LotteryCharacterReward> LotteryCharacterRewards { get; }
    List<LotteryAlienReward> LotteryAlienRewards { get; }
    List<LotteryLootReward> LotteryLootRewards { get; }
    List<LotterySetReward> LotterySetRewards { get; }

    /// <summary>The fewest draws.</summary>
    int MinRoll { get; }

    /// <summary>One more than the most draws, unless it equals the fewest.</summary>
    int MaxRoll { get; }
}

public interface ILotteryReward : IVantrelWrapper
{
    /// <summary>From 0 to 1.</summary>
    float PercentChance { get; }
}
