namespace Vell.Game.Shop;

/// <param name="Factory">Creates the banner in a rectangle.</param>
public sealed record ShopBannerInfo(string Id, ShopBanner.Factory Factory)
{
    /// <summary>Binds the banner in a subcontainer that already has its content.</summary>
    internal static void Bind(Container subcontainer, string id, SceneObject template)
    {
        subcontainer.BindFactory<ShopBanner.Factory>().ToContextOfTemplate(template);
        subcontainer.Bind<ShopBannerInfo>().ToMethod(injection => new(id, injection.Container.Resolve<ShopBanner.Factory>())).Single();
    }
}

/// <summary>All banners that the shop and the gift inbox can show.</summary>
public sealed class ShopBannersDatabase
{
    /// <summary>If several banners have the same id, the last one counts.</summary>
    public ShopBannersDatabase(List<ShopBannerInfo> banners)
    {
        foreach (var banner in banners) IDBanners[banner.Id] = banner;
    }

    public Dictionary<string, ShopBannerInfo> IDBanners { get; set; } = [];
}
