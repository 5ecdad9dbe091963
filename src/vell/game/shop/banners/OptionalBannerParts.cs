namespace Vell.Game.Shop;

/// <summary>Leaves out of a banner what the place around it shows itself.</summary>
public sealed class OptionalBannerParts : Component
{
    [Authored] public SceneObject Prize = null!;
    [Authored] public SceneObject Title = null!;

    [Inject(ShopBannerInstaller.BannerRect)] readonly UIRect bannerRect = null!;

    protected override void Activated()
    {
        var place = bannerRect.Object.Get<BannerPlace>();
        Prize.SetActive(place?.HasPrize != true);
        Title.SetActive(place?.HasTitle != true);
    }
}

/// <summary>What a place for banners shows itself. One without it leaves everything to the banner.</summary>
public sealed class BannerPlace : Component
{
    [Authored] public bool HasPrize;
    [Authored] public bool HasTitle;
}
