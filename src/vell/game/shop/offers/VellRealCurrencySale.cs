namespace Vell.Game.Shop;

/// <summary>While it lasts, the offers are sold as their discounted products.</summary>
[LiveContent]
public sealed class VellRealCurrencySale : VellSale;
