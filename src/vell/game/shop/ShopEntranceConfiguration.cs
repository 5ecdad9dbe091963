namespace Vell.Game.Shop;

/// <summary>How another screen wants the shop to open.</summary>
public sealed class ShopEntranceConfiguration
{
    public string? StoreTabOverride { get; init; }
    public string? StorePurchaseIdOverride { get; init; }
    public FeaturedStoreItemOrigin FeatureStoreItemOrigin { get; init; }
}

/// <summary>What brought the player to an offer.</summary>
public enum FeaturedStoreItemOrigin
{
    NotFeatured = 0,
    Unknown = 1,
    StoreBanner = 2,
    CurrencyButton = 3,
    Modal = 4,
    Tutorial = 5,
}
