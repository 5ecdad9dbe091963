/*
 * Holds a set of rewards that code can fill through the setters, starting either empty or from
 * another set. As a copy shares most lists with its source, replace such a list instead of adding
 * to it if the source must stay unchanged.
 */
namespace Vell.Game.Rewards;

/// <summary>Rewards put together by code.</summary>
public sealed class FixedRewards : IFixedRewards
{
    public FixedRewards() { }

    /// <summary>Copies the rewards, except for items. The copy has its own currencies, but shares the source's other lists.</summary>
    public FixedRewards(IFixedRewards? source)
    {
        // Without a source, the lists stay empty and the experience stays 0.
        if (source == null) return;
        FixedCharacterRewards = source.FixedCharacterRewards;
        FixedAlienRewards = source.FixedAlienRewards;
        FixedLootRewards = source.FixedLootRewards;
        FixedSetRewards = source.FixedSetRewards;
        CurrencyRewards = source.CurrencyRewards.ConvertAll(currency => currency.Clone());
        XPReward = source.XPReward;
        IsLootReadyToOpen = source.IsLootReadyToOpen;
    }

    public List<FixedCharacterReward> FixedCharacterRewards { get; set; } = [];
    public List<FixedAlienReward> FixedAlienRewards { get; set; } = [];
    /// <summary>
    /// Has no setter, so it is false unless the copy constructor took over true.
    /// </summary>
    public bool IsLootReadyToOpen { get; }
    public List<FixedLootReward> FixedLootRewards { get; set; } = [];
    public List<FixedSetReward> FixedSetRewards { get; set; } = [];
    public List<Currency> CurrencyRewards { get; set; } = [];
    public List<FixedItemReward> FixedItemRewards { get; set; } = [];
    public int XPReward { get; set; }
}
