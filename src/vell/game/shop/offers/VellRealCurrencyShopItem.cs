namespace Vell.Game.Shop;

/// <summary>An offer for real money.</summary>
[LiveContent]
public sealed class VellRealCurrencyShopItem : VellShopItem
{
    /// <summary>The store's product at the normal price.</summary>
    public string Sku = "";

    /// <summary>The store's product while the offer is on sale; empty if there is none.</summary>
    public string DiscountSku = "";
    public bool IsDefaultPurchase;
}
