using Vell.Game.Shop;

namespace Vell.Game.Ads;

/// <summary>Instead of the fixed list of the shop's videos: whatever the shop offers now.</summary>
public sealed class AdPlacements(VellPurchaseDatabase purchaseDatabase) : IAdPlacementProvider
{
    public IReadOnlyList<string> RewardedAdPlacements { get; } =
    [
        AdPlacement.StoreRewardVideo, AdPlacement.OpenLootRewardVideo, AdPlacement.BattleEndWinRewardVideo,
        .. purchaseDatabase.CompleteShopItemCollection.RewardedVideoInShopInfos.Select(static offer => offer.AdPlacement),
    ];

    public IReadOnlyList<string> InterstitialAdPlacements { get; } =
        [InterstitialAdPlacement.PostCombatWin, InterstitialAdPlacement.PostCombatLose, InterstitialAdPlacement.OpenLoot];
}
