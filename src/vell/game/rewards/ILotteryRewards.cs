namespace Vell.Game.Rewards;

/// <summary>Rewards that are drawn by chance.</summary>
public interface ILotteryRewards
{
    List<LotteryCharacterReward> LotteryCharacterRewards { get; }
    List<LotteryAlienReward> LotteryAlienRewards { get; }
    List<LotteryLootReward> LotteryLootRewards { get; }
    List<LotterySetReward> LotterySetRewards { get; }

    /// <summary>The minimum number of draws.</summary>
    int MinRoll { get; }

    /// <summary>One more than the maximum number of draws, unless it equals <see cref="MinRoll"/>.</summary>
    int MaxRoll { get; }
}

/// <summary>One of the rewards that a lottery can draw.</summary>
public interface ILotteryReward : IVantrelWrapper
{
    /// <summary>Between 0 and 1.</summary>
    float PercentChance { get; }
}
