using Vell.Game.Shop;

namespace Vell.Game.Menu;

/// <summary>The shop's tab.</summary>
public abstract class NavigableShopPanel : VantrelInitializableBehaviour
{
    public abstract ShopInformationService ShopController { get; }
}
