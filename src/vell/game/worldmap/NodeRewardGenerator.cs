/*
 * Builds the reward information for a battle from the node's settings, the zone's lottery and the
 * economy constants. GenerateRewardInformation picks the first-time or repeat rewards, then adds
 * the coins that GetCoins computes.
 */
namespace Vell.Game.WorldMap;

/// <summary>Determines the rewards of a node. The first victory usually pays more. There are always some coins, depending on the opponent's level.</summary>
public sealed class NodeRewardGenerator(GameConstantsScriptable gameConstants)
{
    public RewardInformation GenerateRewardInformation(
        IWorldMapZoneData zoneScriptable, IWorldMapNodeEncounterData nodeScriptable, bool firstTimeReward)
    {
        // Fixed and lottery rewards fall back separately: a first victory without its own fixed
        // reward gets the repeat one, but can still have a first-time lottery.
        var fixedReward = (firstTimeReward ? nodeScriptable.FirstTimeFixedReward : null) ?? nodeScriptable.RepeatFixedReward;
        ILotteryRewards? lotteryReward = (firstTimeReward ? nodeScriptable.FirstTimeLotteryReward : null)
            ?? nodeScriptable.RepeatLotteryReward ?? zoneScriptable.ZoneLotteryReward;

        var rewards = new FixedRewards(fixedReward);
        rewards.CurrencyRewards.Add(new(CurrencyType.BasicCurrency, GetCoins(nodeScriptable)));
        return new()
        {
            fixedReward = rewards,
            lotteryReward = new LotteryRewards(lotteryReward),
            userTagRewards = firstTimeReward ? nodeScriptable.FirstTimeUserTagRewards : null,
            CurrencyMultiplier = new Dictionary<CurrencyType, float>
            {
                [CurrencyType.BasicCurrency] = nodeScriptable.BasicCurrencyMultiplier,
                [CurrencyType.PremiumCurrency] = nodeScriptable.PremiumCurrencyMultiplier,
            },
            XPMultiplier = nodeScriptable.XpMultiplier,
        };
    }

    int GetCoins(IWorldMapNodeEncounterData node)
    {
        // Only the first alien's level counts, so the opponent needs at least one template.
        int opponentLevel = node.EnemyInstance.AlienLoadoutTemplates[0].Level;
        int coins = gameConstants.EconomyScriptable.GetBasicCurrencyGainForBattle(opponentLevel);
        // Rounds up once, after multiplying: 15 coins with multipliers 1.5 and 1 give 22.5, hence
        // 23.
        return (int)MathF.Ceiling(node.BasicCurrencyMultiplier * coins * gameConstants.EconomyScriptable.BaseCurrencyMultiplier);
    }
}
