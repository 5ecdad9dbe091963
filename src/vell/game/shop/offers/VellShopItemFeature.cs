namespace Vell.Game.Shop;

/// <summary>Puts an offer in front, on a banner.</summary>
[LiveContent]
public sealed class VellShopItemFeature : Asset
{
    public string FeaturedItemId = "";

    /// <summary>Stands in for the offer's own priority.</summary>
    public int SortingPriority;
    public string BannerID = "";
    public LiveDataConditional VisibleWhen;
}
