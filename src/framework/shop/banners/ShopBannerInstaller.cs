namespace Kestra.Vantrel;

/// <summary>Stands on the root of a shop banner's template and makes the banner of it.</summary>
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
