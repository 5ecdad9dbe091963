using Vell.Game.Shop;

namespace Vell.Game.Menu;

/// <summary>The shop's tab.</summary>
public sealed class NavigableShopPanel : NavigablePanel
{
    [Inject] public ShopInformationService ShopController { get; set; } = null!;
}
