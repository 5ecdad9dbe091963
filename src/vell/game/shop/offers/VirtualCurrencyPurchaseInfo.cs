namespace Vell.Game.Shop;

/// <summary>An offer for coins or gems.</summary>
/// <param name="originalCostAmount">The price without the sale.</param>
public sealed class VirtualCurrencyPurchaseInfo(
    VellVirtualCurrencyShopItem item, int originalCostAmount, int costAmount,
    IUIItemResource? previewPurchaseItemOverride, PurchaseInformation purchaseInformation, VellPlacementInformation placementInformation)
    : PurchaseInfo(item, previewPurchaseItemOverride, purchaseInformation, placementInformation)
{
    public CurrencyType CostType => item.CostType;
    public int OriginalCostAmount => originalCostAmount;
    public int CostAmount => costAmount;

    /// <summary>Whether the offer is sold only during the tutorial.</summary>
    public bool InvalidAfterTutorial => item.invalidOutsideTutorial;

    /// <summary>If the price is reduced, the old one comes first and is struck through.</summary>
    public string LocalizedButtonCost { get; } =
        Stylize(item.CostType, costAmount < originalCostAmount ? StorePrice.FormatReduced($"{originalCostAmount}", $"{costAmount}") : $"{costAmount}");

    public string LocalizedCost { get; } = Stylize(item.CostType, $"{costAmount}");

    static string Stylize(CurrencyType type, string text) => $"<style=\"{type}\">{text}</style>";
}
