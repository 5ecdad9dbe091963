using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public class NodeRewardTests
{
    readonly FixedRewardsScriptable repeatReward = new() { CurrencyRewards = [new(CurrencyType.BasicCurrency, 100)] };
    readonly LotteryRewardsScriptable firstTimeLottery = new(), zoneLottery = new();
    readonly NodeRewardGenerator generator = new(new() { EconomyScriptable = new() });

    /// <summary>The coins come on top of the 100 coins that the node gives for each win.</summary>
    [Theory]
    [InlineData(1.5f, 75)]    // 1.5 x (15 + 7 x 5)
    [InlineData(.3f, 16)]     // slightly more than 15 in single precision, and rounded up
    public void The_coins_for_a_battle_on_the_map_grow_with_the_opponents_level_and_the_multiplier_of_the_node(float multiplier, int coins) =>
        Assert.Equal([100, coins], Generate(firstTime: false, multiplier).fixedReward!.CurrencyRewards.Select(each => each.Amount));

    [Fact]
    public void Only_the_first_win_at_a_node_sets_user_tags_and_uses_the_first_time_lottery()
    {
        repeatReward.FixedLootRewards.Add(new() { lootID = "box" });
        firstTimeLottery._possibleLootRewards.Add(new());
        zoneLottery._possibleSetRewards.Add(new());
        var firstReward = Generate(firstTime: true);
        Assert.Equal([VellUserTag.age], firstReward.userTagRewards!);
        Assert.Single(firstReward.lotteryReward!.LotteryLootRewards);
        Assert.Equal("box", firstReward.GetFirstFixedRewardID());    // the node has no fixed reward of its own for the first win

        var laterReward = Generate(firstTime: false);
        Assert.Null(laterReward.userTagRewards);
        Assert.Single(laterReward.lotteryReward!.LotterySetRewards);    // the zone's lottery, because the node has no other
        Assert.False(laterReward.TryGetCompleteNode(out _));
    }

    RewardInformation Generate(bool firstTime, float multiplier = 1)
    {
        var enemy = new CombatCharacterInstanceTemplateScriptable();
        enemy.fullCharacterTemplate.alienLoadout.Add(new(new(), starTier: 1, level: 7, archetypeId: 0));
        var node = new WorldMapNodeEncounterData(new WorldMapNodeEncounterDataConfig
        {
            EnemyInstance = enemy,
            FirstTimeLotteryReward = firstTimeLottery,
            RepeatFixedReward = repeatReward,
            FirstTimeUserTagRewards = [VellUserTag.age],
            BasicCurrencyMultiplier = multiplier,
        });
        var zone = new WorldMapZoneData("", "", nodes: [], zoneLottery, environment: null, new());
        return generator.GenerateRewardInformation(zone, node, firstTime);
    }
}
