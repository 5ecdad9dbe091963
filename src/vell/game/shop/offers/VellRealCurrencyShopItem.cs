namespace Vell.Game.Shop;

/// <summary>An authored offer for real money. The shop shows it as a <see cref="RealCurrencyPurchaseInfo"/>.</summary>
[LiveContent]
public sealed class VellRealCurrencyShopItem : VellShopItem
{
    /// <summary>The store's product at the normal price.</summary>
    public string Sku = "";

    /// <summary>The store's product while the offer is on sale; empty if there is none.</summary>
    public string DiscountSku = "";

    /// <summary>
    /// Whether this offer is proposed as compensation when the player has paid for a product that the game no longer knows.
    /// <see cref="VellPurchaseCompensator"/> grants nothing in that case.
    /// </summary>
    public bool IsDefaultPurchase;
}
