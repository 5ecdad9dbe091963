namespace Vell.Game.Shop;

/// <summary>Offers of all kinds, the last authored first.</summary>
public sealed class VellShopItemCollection
{
    public List<RealCurrencyPurchaseInfo> RealCurrencyInfos { get; } = [];
    public List<VirtualCurrencyPurchaseInfo> VirtualCurrencyInfos { get; } = [];
    public List<RewardedVideoInShopInfo> RewardedVideoInShopInfos { get; } = [];
}
