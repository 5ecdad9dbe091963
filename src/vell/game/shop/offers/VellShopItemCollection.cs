namespace Vell.Game.Shop;

/// <summary>The shop's offers of all kinds. Those that were loaded last come first.</summary>
public sealed class VellShopItemCollection
{
    public List<RealCurrencyPurchaseInfo> RealCurrencyInfos { get; } = [];
    public List<VirtualCurrencyPurchaseInfo> VirtualCurrencyInfos { get; } = [];
    public List<RewardedVideoInShopInfo> RewardedVideoInShopInfos { get; } = [];
}
