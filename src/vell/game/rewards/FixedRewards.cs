namespace Vell.Game.Rewards;

/// <summary>Rewards put together by code.</summary>
public sealed class FixedRewards : IFixedRewards
{
    public FixedRewards() { }

    /// <summary>Shares the source's lists of entries, but has currencies of its own. Items are not taken over.</summary>
    public FixedRewards(IFixedRewards? source)
    {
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
    public bool IsLootReadyToOpen { get; }
    public List<FixedLootReward> FixedLootRewards { get; set; } = [];
    public List<FixedSetReward> FixedSetRewards { get; set; } = [];
    public List<Currency> CurrencyRewards { get; set; } = [];
    public List<FixedItemReward> FixedItemRewards { get; set; } = [];
    public int XPReward { get; set; }
}
