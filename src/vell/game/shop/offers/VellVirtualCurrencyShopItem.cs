namespace Vell.Game.Shop;

/// <summary>An offer for one of the game's own currencies.</summary>
[LiveContent]
public sealed class VellVirtualCurrencyShopItem : VellShopItem
{
    public CurrencyType CostType;

    /// <summary>The price before any sale.</summary>
    public int Amount;
    public bool invalidOutsideTutorial;
}
