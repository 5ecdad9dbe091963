namespace Vell.Game.Shop;

/// <summary>Offers and presents find their banner by its id.</summary>
public abstract class ShopBannerScriptable : Asset
{
    public string Id = "";
}
