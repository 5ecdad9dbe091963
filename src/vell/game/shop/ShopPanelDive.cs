using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>The shop in front of whatever tab is current.</summary>
public abstract class ShopPanelDive : DepthPanel
{
    /// <param name="GoBack">Called when the player leaves the shop.</param>
    public sealed record Config(Action GoBack, ShopEntranceConfiguration? EntranceConfiguration);

    public sealed class Factory : Factory<Config, ShopPanelDive>;
}
