namespace Vell.Game.LiveEvents;

/// <summary>Stands on the root of a banner's template and makes the banner and its parts known to each other.</summary>
public sealed class LiveOpsBannerInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        Container.Bind<List<ILiveOpsBannerLifetimeListener>>().ToInstance(Object.GetAllInChildren<ILiveOpsBannerLifetimeListener>(includeInactive: true));
        Container.Bind<LiveOpsBanner>().ToInstance(Object.GetInChildren<LiveOpsBanner>(includeInactive: true)!);
    }
}
