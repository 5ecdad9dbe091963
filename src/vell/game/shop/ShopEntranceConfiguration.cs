namespace Vell.Game.Shop;

/// <summary>How another screen wants the shop to open.</summary>
public sealed class ShopEntranceConfiguration
{
    public string? StoreTabOverride { get; init; }
    public string? StorePurchaseIdOverride { get; init; }
    public FeaturedStoreItemOrigin FeatureStoreItemOrigin { get; init; }
}
