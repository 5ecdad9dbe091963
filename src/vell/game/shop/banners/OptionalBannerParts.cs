namespace Vell.Game.Shop;

/// <summary>Hides the parts of a banner that the place around it already shows.</summary>
public sealed class OptionalBannerParts : Component
{
    [Authored] public SceneObject Prize = null!;
    [Authored] public SceneObject Title = null!;

    [Inject(ShopBannerInstaller.BannerRect)] readonly UIRect bannerRect = null!;

    protected override void Activated()
    {
        var bannerPlace = bannerRect.Object.Get<BannerPlace>();
        Prize.SetActive(bannerPlace?.HasPrize != true);
        Title.SetActive(bannerPlace?.HasTitle != true);
    }
}

/// <summary>Says what a place for banners already shows. In a place without this component, the banner shows everything.</summary>
public sealed class BannerPlace : Component
{
    [Authored] public bool HasPrize;
    [Authored] public bool HasTitle;
}
