using Kestra.Vantrel.WaterfallAds;

namespace Vell.Game.Ads;

/// <summary>Advertisements, what they bring and who is spared.</summary>
public sealed class AdsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IAdNetwork>().To<HouseAds>().Single();
        Container.Bind<SuperSonicService>().ToNewComponentOnNewObject().Single();
        Container.Bind<IAdServer>().To<SuperSonicAdServer>().Single();
        Container.Bind<WaterfallAdsService>().AndInterfaces().Single();
        Container.Bind<IAdPlacementProvider>().To<VellAdPlacements>().Single();
        Container.Bind<AdWatcherMetric>().Single().Eager();
        Container.Bind<SpenderTierMetric>().Single().Eager();
        Container.Bind<VellWaterfallAdManager>().Single().Eager();
        Container.Bind<AdTimerManager>().Single().Eager();
        Container.Bind<AdAudioManager>().ToNewComponentOnNewObject().Single().Eager();
    }
}
