using Kestra.Vantrel.IAP;

namespace Vell.Game.Shop;

/// <summary>An offer for real money.</summary>
/// <param name="discountPurchaseInfo">The store's product that is sold instead while the offer is on sale; null if there is none.</param>
public sealed class RealCurrencyPurchaseInfo(
    VellRealCurrencyShopItem item, ILocalPurchaseInfo mainPurchaseInfo, ILocalPurchaseInfo? discountPurchaseInfo,
    IUIItemResource? previewPurchaseItemOverride, PurchaseInformation purchaseInformation, VellPlacementInformation placementInformation)
    : PurchaseInfo(item, previewPurchaseItemOverride, purchaseInformation, placementInformation)
{
    public ILocalPurchaseInfo MainPurchaseInfo => mainPurchaseInfo;
    public ILocalPurchaseInfo? DiscountPurchaseInfo => discountPurchaseInfo;
}
