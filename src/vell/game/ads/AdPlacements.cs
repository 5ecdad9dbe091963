using Vell.Game.Shop;

namespace Vell.Game.Ads;

/// <summary>Not used by the game, which has <see cref="VellAdPlacements"/>. This class takes the placements of the shop's videos from the current offers.</summary>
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
