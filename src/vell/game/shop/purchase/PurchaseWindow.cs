using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>The purchase window as a screen in front of the shop.</summary>
public sealed class PurchaseWindow : DepthPanel;
