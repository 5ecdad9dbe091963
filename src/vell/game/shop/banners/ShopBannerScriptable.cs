namespace Vell.Game.Shop;

/// <summary>Offers and presents find their banner by its id.</summary>
public abstract class ShopBannerScriptable : Asset
{
    public string Id = "";

    /// <summary>Makes a container of the banner's own know it as <see cref="ShopBannerInfo"/>.</summary>
    public abstract void BindBannerInfo(Container subcontainer);
}
