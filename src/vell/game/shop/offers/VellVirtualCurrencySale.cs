namespace Vell.Game.Shop;

/// <summary>While it lasts, the offers cost a part of their price.</summary>
[LiveContent]
public sealed class VellVirtualCurrencySale : VellSale
{
    public float CostScale = 1;
}
