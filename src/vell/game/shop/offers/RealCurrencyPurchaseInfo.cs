using Kestra.Vantrel.IAP;

namespace Vell.Game.Shop;

/// <summary>An offer for real money.</summary>
/// <param name="discountPurchaseInfo">What the store sells instead while the offer is on sale; null when it never is.</param>
public sealed class RealCurrencyPurchaseInfo(
    VellRealCurrencyShopItem item, ILocalPurchaseInfo mainPurchaseInfo, ILocalPurchaseInfo? discountPurchaseInfo,
    IUIItemResource? previewPurchaseItemOverride, PurchaseInformation purchaseInformation, VellPlacementInformation placementInformation)
    : PurchaseInfo(item, previewPurchaseItemOverride, purchaseInformation, placementInformation)
{
    public ILocalPurchaseInfo MainPurchaseInfo => mainPurchaseInfo;
    public ILocalPurchaseInfo? DiscountPurchaseInfo => discountPurchaseInfo;
}
