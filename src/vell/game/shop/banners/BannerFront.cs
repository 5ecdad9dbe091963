namespace Vell.Game.Shop;

/// <summary>Leaves only a banner's ground where the place around it tells the rest itself.</summary>
public sealed class BannerFront : Component
{
    [Authored] public SceneObject Front = null!;

    [Inject(ShopBannerInstaller.BannerRect)] readonly UIRect bannerRect = null!;

    protected override void Activated() => Front.SetActive(bannerRect.Object.Get<BannerGround>() == null);
}

/// <summary>Marks a place that wants only the ground of its banner.</summary>
public sealed class BannerGround : Component;
