using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public class NodeRewardTests
{
    readonly FixedRewardsScriptable repeatReward = new() { CurrencyRewards = [new(CurrencyType.BasicCurrency, 100)] };
    readonly LotteryRewardsScriptable firstTimeLottery = new(), zoneLottery = new();
    readonly NodeRewardGenerator generator = new(new() { EconomyScriptable = new() });

    [Theory]
    [InlineData(1.5f, 75)]    // 1.5 x (15 + 7 x 5)
    [InlineData(.3f, 16)]     // a little more than 15 in single precision
    public void Coins_grow_with_the_opponents_level(float multiplier, int coins) =>
        Assert.Equal([100, coins], Generate(firstTime: false, multiplier).fixedReward!.CurrencyRewards.Select(each => each.Amount));

    [Fact]
    public void Only_the_first_win_marks_the_account_and_draws_its_own_lottery()
    {
        repeatReward.FixedLootRewards.Add(new() { lootID = "box" });
        firstTimeLottery._possibleLootRewards.Add(new());
        zoneLottery._possibleSetRewards.Add(new());
        var first = Generate(firstTime: true);
        Assert.Equal([VellUserTag.age], first.userTagRewards!);
        Assert.Single(first.lotteryReward!.LotteryLootRewards);
        Assert.Equal("box", first.GetFirstFixedRewardID());    // none of its own for the first time

        var later = Generate(firstTime: false);
        Assert.Null(later.userTagRewards);
        Assert.Single(later.lotteryReward!.LotterySetRewards);    // the zone's, as it has no other
        Assert.False(later.TryGetCompleteNode(out _));
    }

    RewardInformation Generate(bool firstTime, float multiplier = 1)
    {
        var enemy = new CombatCharacterInstanceTemplateScriptable();
        enemy.fullCharacterTemplate.alienLoadout.Add(new(new(), 1, level: 7, 0));
        var node = new WorldMapNodeEncounterData(new WorldMapNodeEncounterDataConfig
        {
            EnemyInstance = enemy,
            FirstTimeLotteryReward = firstTimeLottery,
            RepeatFixedReward = repeatReward,
            FirstTimeUserTagRewards = [VellUserTag.age],
            BasicCurrencyMultiplier = multiplier,
        });
        var zone = new WorldMapZoneData("", "", [], zoneLottery, null, new());
        return generator.GenerateRewardInformation(zone, node, firstTime);
    }
}
