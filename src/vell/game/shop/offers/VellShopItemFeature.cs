namespace Vell.Game.Shop;

/// <summary>Highlights an offer by showing it on a banner.</summary>
[LiveContent]
public sealed class VellShopItemFeature : Asset
{
    public string FeaturedItemId = "";

    /// <summary>Replaces the offer's own priority.</summary>
    public int SortingPriority;
    public string BannerID = "";
    public LiveDataConditional VisibleWhen;
}
