namespace Vell.Game.Shop;

/// <summary>Base class of banners. Offers and gifts find theirs by its id.</summary>
public abstract class ShopBannerScriptable : Asset
{
    public string Id = "";

    /// <summary>Binds the banner as <see cref="ShopBannerInfo"/> in its own subcontainer.</summary>
    public abstract void BindBannerInfo(Container subcontainer);
}
