using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>Moves the purchase window in and out, as a screen in front of the shop. <see cref="ShopPurchaseModal"/> fills the window.</summary>
public sealed class PurchaseWindow : DepthPanel;
