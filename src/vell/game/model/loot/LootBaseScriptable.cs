/*
 * Defines one kind of crystal as authored data and exposes it through ILootBase. Most members only
 * pass on authored values; GetTopLootChances computes the odds, by adding up the hero, alien and
 * set rewards per star tier and dividing by the total. Lottery and fixed rewards are both optional
 * and may be null.
 */
namespace Vell.Game.Model;

public sealed class LootBaseScriptable : Asset, ILootBase
{
    /// <summary>
    /// Serves as a count that is meant to exceed the number of distinct tiers, so that Take cuts
    /// nothing off.
    /// </summary>
    const int AllTiers = 999;

    [Authored] public string BaseID { get; init; } = "";
    [Authored] public string LocalizedNameID { get; init; } = "";
    [Authored] public string LocalizedDescriptionID { get; init; } = "";
    [Authored] public string LocalizedTitleID { get; init; } = "";

    /// <summary>Tags by which rewards pick crystals.</summary>
    [Authored] public IReadOnlyList<LootRewardTags> RewardTag { get; init; } = [];
    [Authored] internal WeakAssetReference _avatarWeakAsset = new();
    [Authored] internal WeakAssetReference _artCompWeakAsset = new();
    [Authored] public double TimeToUnlock { get; init; }
    [Authored] internal bool _timerSkippable = true;
    [Authored] internal LotteryRewardsScriptable? _lotteryRewards;
    [Authored] internal FixedRewardsScriptable? _fixedRewards;
    [Authored] internal NavigablePanelScriptable? _flowLocation;
    [Authored] public int Priority { get; init; }
    [Authored] public bool CanRequestNotifications { get; init; } = true;
    [Authored] public string PostOpenDialogueID { get; init; } = "";

    public WeakAssetReference SimpleWeakAsset => _avatarWeakAsset;
    public WeakAssetReference ComplexWeakAsset => _artCompWeakAsset;
    public bool IsTimerSkippable => _timerSkippable;
    public ILotteryRewards? LotteryRewards => _lotteryRewards;
    public IFixedRewards? FixedRewards => _fixedRewards;

    /// <summary>The menu tab that belongs to the crystal.</summary>
    public NavigablePanelScriptable? LocationInFlow => _flowLocation;

    public List<LootChance> GetTopLootChances() => GetTopLootChances(AllTiers);

    public List<LootChance> GetTopLootChances(int topCount)
    {
        if (_lotteryRewards == null) return [];
        float total = 0;
        var sums = new OrderedDictionary<int, float>();
        foreach (var reward in _lotteryRewards.LotteryCharacterRewards) AddChance(reward.starTier, reward.percentChance);
        foreach (var reward in _lotteryRewards.LotteryAlienRewards) AddChance(reward.starTier, reward.percentChance);
        foreach (var reward in _lotteryRewards.LotterySetRewards) AddChance(reward.starTier, reward.percentChance);
        // The total covers all tiers, even those that Take drops, and the authored chances needn't
        // add up to 100. With 60 at tier 1, 30 at tier 2 and 10 at tier 3, a topCount of 2 gives
        // tier 3 with 0.1, then tier 2 with 0.3.
        return [.. sums.OrderByDescending(sum => sum.Key).Take(topCount).Select(sum => new LootChance(sum.Key, sum.Value / total))];

        void AddChance(int starTier, float chance)
        {
            total += chance;
            // Rewards of the same tier are merged across the three lists, so each tier appears
            // once in the result.
            sums[starTier] = sums.GetValueOrDefault(starTier) + chance;
        }
    }
}
