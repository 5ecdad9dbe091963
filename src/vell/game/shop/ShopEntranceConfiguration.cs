namespace Vell.Game.Shop;

/// <summary>Tells the shop what to show first when another screen opens it.</summary>
public sealed class ShopEntranceConfiguration
{
    public string? StoreTabOverride { get; init; }
    public string? StorePurchaseIdOverride { get; init; }
    public FeaturedStoreItemOrigin FeatureStoreItemOrigin { get; init; }
}
