namespace Kestra.Vantrel;

/// <summary>Belongs on the root object of a shop banner's template, to which it adds the <see cref="ShopBanner"/>.</summary>
public sealed class ShopBannerInstaller : InstallerComponent
{
    /// <summary>The rectangle that the banner fills.</summary>
    public const string BannerRect = "bannerRect";

    [Inject] readonly UIRect parent = null!;

    public override void InstallBindings()
    {
        Container.Bind<UIRect>().Id(BannerRect).ToInstance(parent);
        Container.Bind<List<ILiveOpsBannerLifetimeListener>>().ToInstance(Object.GetAllInChildren<ILiveOpsBannerLifetimeListener>(includeInactive: true));
        Container.Bind<ShopBanner>().ToNewComponentOn(Object).Single();
    }
}
