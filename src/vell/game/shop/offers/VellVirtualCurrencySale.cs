namespace Vell.Game.Shop;

/// <summary>A sale during which the price of the offers is multiplied by <see cref="CostScale"/>.</summary>
[LiveContent]
public sealed class VellVirtualCurrencySale : VellSale
{
    public float CostScale = 1;
}
