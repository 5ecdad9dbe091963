namespace Vell.Game.Shop;

/// <summary>Where the shop shows an offer.</summary>
/// <param name="Id">The offer's own.</param>
/// <param name="ShopTab">Null: on none.</param>
/// <param name="FeatureBannerID">What shows the offer where it stands on a banner.</param>
public sealed record VellPlacementInformation(string Id, int Priority, string? ShopTab, ShopPlacementType ShopPlacementType, string FeatureBannerID);
