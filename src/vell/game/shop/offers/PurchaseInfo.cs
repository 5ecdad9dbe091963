namespace Vell.Game.Shop;

/// <summary>An offer with a price, built from an authored <see cref="VellShopItem"/>. Its texts are in <see cref="PurchaseInformation"/>.</summary>
public abstract class PurchaseInfo(
    VellShopItem item, IUIItemResource? previewPurchaseItemOverride, PurchaseInformation purchaseInformation, VellPlacementInformation placementInformation)
{
    public IFixedRewards? FixedRewards => item.FixedRewards;
    public IWeakAssetReference? ButtonAvatarOverride => item.buttonAvatarOverride;

    /// <summary>The id of the banner in the purchase window. If empty, the offer's own id is used.</summary>
    public string CustomBannerID => item.customBannerID;
    public bool SkipPreview => item.skipPreview;
    public bool ListContents => item.listContents;

    /// <summary>The item that represents the offer, if it isn't the best reward.</summary>
    public IUIItemResource? PreviewPurchaseItemOverride => previewPurchaseItemOverride;
    public PurchaseInformation PurchaseInformation => purchaseInformation;
    public VellPlacementInformation PlacementInformation => placementInformation;
}
