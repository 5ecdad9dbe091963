using Kestra.Vantrel.IAP;

namespace Vell.Game.Shop;

/// <summary>An offer for real money, with the store's products that are sold for it.</summary>
/// <param name="mainPurchaseInfo">The store's product at the usual price.</param>
/// <param name="discountPurchaseInfo">The store's product that is sold instead while the offer is on sale; null if there is none.</param>
public sealed class RealCurrencyPurchaseInfo(
    VellRealCurrencyShopItem item, ILocalPurchaseInfo mainPurchaseInfo, ILocalPurchaseInfo? discountPurchaseInfo,
    IUIItemResource? previewPurchaseItemOverride, PurchaseInformation purchaseInformation, VellPlacementInformation placementInformation)
    : PurchaseInfo(item, previewPurchaseItemOverride, purchaseInformation, placementInformation)
{
    public ILocalPurchaseInfo MainPurchaseInfo => mainPurchaseInfo;
    public ILocalPurchaseInfo? DiscountPurchaseInfo => discountPurchaseInfo;
}
