namespace Vell.Game.Shop;

/// <summary>An authored offer for coins or gems. The shop shows it as a <see cref="VirtualCurrencyPurchaseInfo"/>.</summary>
[LiveContent]
public sealed class VellVirtualCurrencyShopItem : VellShopItem
{
    public CurrencyType CostType;

    /// <summary>The price before any sale, and before it is multiplied by the currency's factor in <see cref="EconomyScriptable"/>.</summary>
    public int Amount;
    public bool invalidOutsideTutorial;
}
