using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.Game.Rewards;

// Previews of rewards. A "set" is a hero and an alien that are granted together.
public sealed partial class RewardManager
{
    /// <summary>Returns what is always granted, with a chance of 100%. Leaves out currencies, which screens show separately.</summary>
    public List<RewardChanceUIComp> GetPossibleFixedRewards(IFixedRewards fixedRewards)
    {
        IEnumerable<string> ids =
        [
            .. fixedRewards.FixedLootRewards.Select(reward => reward.lootID),
            .. fixedRewards.FixedCharacterRewards.Select(reward => reward.characterId),
            .. fixedRewards.FixedAlienRewards.Select(reward => reward.alienId),
            .. fixedRewards.FixedSetRewards.Select(reward => reward.setID),
        ];
        return [.. ids.Select(database.GetResource).OfType<IUIItemResource>().Select(item => new RewardChanceUIComp(item.SimpleWeakAsset, Percents.Format(1)))];
    }

    /// <summary>Returns the chances in a single draw. The chance of a reward is divided among all items that it can be.</summary>
    public List<RewardChanceUIComp> GetPossibleLotteryChancesAndRewards(ILotteryRewards lotteryRewards)
    {
        PossibleReward[] possibleRewards =
            [.. GetLoots(lotteryRewards), .. GetSets(lotteryRewards), .. GetHeroes(lotteryRewards), .. GetAliens(lotteryRewards)];
        float total = Math.Max(1, possibleRewards.Sum(possibleReward => possibleReward.Reward.PercentChance));
        return
        [
            .. from possibleReward in possibleRewards
               let chance = Percents.Format(MathF.Round(possibleReward.Reward.PercentChance / total / possibleReward.Items.Count, 2))
               from item in possibleReward.Items
               select new RewardChanceUIComp(item.SimpleWeakAsset, chance),
        ];
    }

    /// <summary>Prefers crystals to heroes, and heroes to aliens. Null if there are none of them.</summary>
    public ILocalizedUIItemResource? GetHighestValueFixedReward(IFixedRewards? fixedRewards)
    {
        if (fixedRewards == null) return null;
        if (fixedRewards.FixedLootRewards.Select(reward => database.GetLootBase(reward.lootID)).MaxBy(loot => loot?.Priority) is { } crystal) return crystal;
        var hero = fixedRewards.FixedCharacterRewards.MaxBy(reward => (reward.starTier, reward.level));
        return database.GetResource(hero?.characterId ?? fixedRewards.FixedAlienRewards.MaxBy(reward => (reward.starTier, reward.level))?.alienId);
    }

    /// <summary>Returns everything that can be drawn, grouped by star tier, the lowest tier first. Crystals have tier 0.</summary>
    /// <param name="fixedRewards">Ignored, because these rewards aren't drawn.</param>
    public SortedDictionary<int, OrderedDictionary<IUIItemResource, ILotteryReward>> GetSortedLootRewardsLoadout(
        IFixedRewards? fixedRewards, ILotteryRewards? lotteryRewards)
    {
        var tiers = new SortedDictionary<int, OrderedDictionary<IUIItemResource, ILotteryReward>>();
        foreach (var (reward, items) in GetAll(lotteryRewards))
        {
            int tier = (reward as LotteryTierReward)?.starTier ?? 0;
            if (!tiers.TryGetValue(tier, out var group)) tiers[tier] = group = [];
            foreach (var item in items) group.TryAdd(item, reward);
        }
        return tiers;
    }

    /// <summary>Returns everything that can be drawn, each with all the lottery rewards that may grant it.</summary>
    /// <param name="fixedRewards">Ignored, because these rewards aren't drawn.</param>
    public OrderedDictionary<IUIItemResource, List<ILotteryReward>> GetLootRewardsLoadout(
        IFixedRewards? fixedRewards, ILotteryRewards? lotteryRewards)
    {
        var loadout = new OrderedDictionary<IUIItemResource, List<ILotteryReward>>();
        foreach (var (reward, items) in GetAll(lotteryRewards))
        {
            foreach (var item in items)
            {
                if (!loadout.TryGetValue(item, out var rewards)) loadout[item] = rewards = [];
                rewards.Add(reward);
            }
        }
        return loadout;
    }

    IEnumerable<PossibleReward> GetAll(ILotteryRewards? lottery) =>
        lottery == null ? [] : [.. GetHeroes(lottery), .. GetAliens(lottery), .. GetLoots(lottery), .. GetSets(lottery)];

    IEnumerable<PossibleReward> GetHeroes(ILotteryRewards lottery) => lottery.LotteryCharacterRewards.Select(reward =>
        new PossibleReward(reward, GetVettedCharactersFromTags(reward.characterRewardTags).ConvertAll<IUIItemResource>(id => database.AllCharacterBaseList[id])));

    IEnumerable<PossibleReward> GetAliens(ILotteryRewards lottery) => lottery.LotteryAlienRewards.Select(reward =>
        new PossibleReward(reward, GetVettedAliensFromTags(reward.alienRewardTags).ConvertAll<IUIItemResource>(id => database.AllAlienBaseList[id])));

    IEnumerable<PossibleReward> GetLoots(ILotteryRewards lottery) => lottery.LotteryLootRewards.Select(reward =>
        new PossibleReward(reward, GetVettedLootsFromTags(reward.lootRewardTags).ConvertAll<IUIItemResource>(id => database.AllLootBaseList[id])));

    IEnumerable<PossibleReward> GetSets(ILotteryRewards lottery) => lottery.LotterySetRewards.Select(reward =>
        new PossibleReward(reward, GetVettedSetsFromTags(reward.setRewardTags).ConvertAll<IUIItemResource>(id => database.AllSetBaseList[id])));

    readonly record struct PossibleReward(ILotteryReward Reward, List<IUIItemResource> Items);
}
