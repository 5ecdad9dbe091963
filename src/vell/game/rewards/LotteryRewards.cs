namespace Vell.Game.Rewards;

/// <summary>A lottery that is put together by code. By default it draws once.</summary>
public sealed class LotteryRewards : ILotteryRewards
{
    public LotteryRewards() { }

    /// <summary>Copies a lottery, but shares its lists of entries.</summary>
    public LotteryRewards(ILotteryRewards? source)
    {
        if (source == null) return;
        LotteryCharacterRewards = source.LotteryCharacterRewards;
        LotteryAlienRewards = source.LotteryAlienRewards;
        LotteryLootRewards = source.LotteryLootRewards;
        LotterySetRewards = source.LotterySetRewards;
        MaxRoll = source.MaxRoll;
        MinRoll = source.MinRoll;
    }

    public List<LotteryCharacterReward> LotteryCharacterRewards { get; set; } = [];
    public List<LotteryAlienReward> LotteryAlienRewards { get; set; } = [];
    public List<LotteryLootReward> LotteryLootRewards { get; set; } = [];
    public List<LotterySetReward> LotterySetRewards { get; set; } = [];
    public int MinRoll { get; set; } = 1;
    public int MaxRoll { get; set; } = 1;
}
