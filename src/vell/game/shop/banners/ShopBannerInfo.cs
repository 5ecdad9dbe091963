namespace Vell.Game.Shop;

/// <param name="Factory">Makes the banner in a rectangle.</param>
public sealed record ShopBannerInfo(string Id, ShopBanner.Factory Factory)
{
    /// <summary>Makes a container, which already has what the banner shows, know the banner.</summary>
    internal static void Bind(Container subcontainer, string id, SceneObject template)
    {
        subcontainer.BindFactory<ShopBanner.Factory>().ToContextOfTemplate(template);
        subcontainer.Bind<ShopBannerInfo>().ToMethod(injection => new(id, injection.Container.Resolve<ShopBanner.Factory>())).Single();
    }
}

/// <summary>All banners that the shop and the gift inbox can show.</summary>
public sealed class ShopBannersDatabase
{
    /// <summary>The last one with an id counts.</summary>
    public ShopBannersDatabase(List<ShopBannerInfo> banners)
    {
        foreach (var banner in banners) IDBanners[banner.Id] = banner;
    }

    public Dictionary<string, ShopBannerInfo> IDBanners { get; set; } = [];
}
