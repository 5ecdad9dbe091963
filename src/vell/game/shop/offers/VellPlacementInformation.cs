namespace Vell.Game.Shop;

/// <summary>Where the shop shows an offer.</summary>
/// <param name="Id">The id of the offer.</param>
/// <param name="ShopTab">Null if the offer is on no tab.</param>
/// <param name="FeatureBannerID">The id of the banner that shows the offer, if it is placed on one.</param>
public sealed record VellPlacementInformation(string Id, int Priority, string? ShopTab, ShopPlacementType ShopPlacementType, string FeatureBannerID);
