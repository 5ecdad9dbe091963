namespace Vell.Game.Shop;

/// <summary>Tells the shop what to show first when another screen opens it.</summary>
public sealed class ShopEntranceConfiguration
{
    /// <summary>The id of the tab to scroll to.</summary>
    public string? StoreTabOverride { get; init; }

    /// <summary>The id of the offer to highlight.</summary>
    public string? StorePurchaseIdOverride { get; init; }

    /// <summary>Not used by the shop.</summary>
    public FeaturedStoreItemOrigin FeatureStoreItemOrigin { get; init; }
}
