namespace Vell.Game.Shop;

/// <summary>A sale during which offers are sold as their discounted products.</summary>
[LiveContent]
public sealed class VellRealCurrencySale : VellSale;
