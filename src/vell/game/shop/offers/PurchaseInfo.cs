namespace Vell.Game.Shop;

/// <summary>An offer that is paid for, as the shop sells it.</summary>
public abstract class PurchaseInfo(
    VellShopItem item, IUIItemResource? previewPurchaseItemOverride, PurchaseInformation purchaseInformation, VellPlacementInformation placementInformation)
{
    public IFixedRewards? FixedRewards => item.FixedRewards;
    public IWeakAssetReference? ButtonAvatarOverride => item.buttonAvatarOverride;

    /// <summary>The banner of the purchase window; empty: the one with the offer's own id.</summary>
    public string CustomBannerID => item.customBannerID;
    public bool SkipPreview => item.skipPreview;
    public bool ListContents => item.listContents;

    /// <summary>What stands for the offer, if it isn't its best reward.</summary>
    public IUIItemResource? PreviewPurchaseItemOverride => previewPurchaseItemOverride;
    public PurchaseInformation PurchaseInformation => purchaseInformation;
    public VellPlacementInformation PlacementInformation => placementInformation;
}
