namespace Vell.Game.LiveEvents;

/// <summary>Belongs on the root of a banner's template. Binds the banner for its parts, and the parts for the banner.</summary>
public sealed class LiveOpsBannerInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        Container.Bind<List<ILiveOpsBannerLifetimeListener>>().ToInstance(Object.GetAllInChildren<ILiveOpsBannerLifetimeListener>(includeInactive: true));
        Container.Bind<LiveOpsBanner>().ToInstance(Object.GetInChildren<LiveOpsBanner>(includeInactive: true)!);
    }
}
