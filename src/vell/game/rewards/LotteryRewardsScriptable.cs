/*
 * Holds a lottery as an asset: the entries that can be drawn and the limits for the number of
 * draws. The properties hand out the stored lists themselves, not copies.
 */
namespace Vell.Game.Rewards;

[LiveContent]
public sealed class LotteryRewardsScriptable : Asset, ILotteryRewards
{
    [Authored] internal List<LotteryCharacterReward> _possibleCharacterRewards = [];
    [Authored] internal List<LotteryAlienReward> _possibleTorkRewards = [];
    [Authored] internal List<LotteryLootReward> _possibleLootRewards = [];
    [Authored] internal List<LotterySetReward> _possibleSetRewards = [];
    /// <summary>
    /// The upper limit is exclusive unless both are equal: 1 and 3 allow one or two draws, the
    /// defaults exactly one.
    /// </summary>
    [Authored] public int MinRoll { get; init; } = 1;
    [Authored] public int MaxRoll { get; init; } = 1;

    public List<LotteryCharacterReward> LotteryCharacterRewards => _possibleCharacterRewards;
    public List<LotteryAlienReward> LotteryAlienRewards => _possibleTorkRewards;
    public List<LotteryLootReward> LotteryLootRewards => _possibleLootRewards;
    public List<LotterySetReward> LotterySetRewards => _possibleSetRewards;
}
