using Kestra.Vantrel.Ads;
using Kestra.Vantrel.WaterfallAds;

namespace Vell.Game.Ads;

/// <summary>Binds the advertisements, their cooldowns, and the metrics by which some players see fewer of them.</summary>
public sealed class AdsInstaller : Installer
{
    public override void InstallBindings()
    {
        InstallServers();
        Container.Bind<WaterfallAdsService>().AndInterfaces().Single();
        Container.Bind<IAdPlacementProvider>().To<VellAdPlacements>().Single();
        Container.Bind<AdPlacements>().Single();
        Container.Bind<AdWatcherMetric>().Single().Eager();
        Container.Bind<SpenderTierMetric>().Single().Eager();
        Container.Bind<VellWaterfallAdManager>().Single().Eager();
        Container.Bind<AdTimerManager>().Single().Eager();
        Container.Bind<DeclinedVideo>().Single();
        Container.Bind<AdAudioManager>().ToNewComponentOnNewObject().Single().Eager();
    }

    /// <summary>
    /// Binds the ad servers by their ids. "superSonic" shows the game's own advertisements. The ad networks need their libraries in the build. In the editor,
    /// advertisements are only simulated.
    /// </summary>
    void InstallServers()
    {
        if (PlatformSettings.Current.runsInEditor)
        {
            Container.Bind<IAdServer>().Id("admob").ToMethod(CreateOfflineServer);
            Container.Bind<IAdServer>().Id("superSonic").ToMethod(CreateOfflineServer);
            return;
        }
        Container.Install<AdMobInstaller>();
        Container.Install<FreeWheelInstaller>();
        Container.Bind<IAdNetwork>().To<HouseAds>().Single();
        Container.Bind<SuperSonicService>().ToNewComponentOnNewObject().Single();
        Container.Bind<IAdServer>().Id("superSonic").To<SuperSonicAdServer>().Single();
    }

    static OfflineAdServer CreateOfflineServer(Injection injection)
    {
        var server = new OfflineAdServer();
        foreach (string placement in injection.Container.Resolve<IAdPlacementProvider>().RewardedAdPlacements)
            server.OverrideHardcodedRewardInfo(placement, new("Virtual Item", amount: 1));
        return server;
    }
}
