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
    /// Binds the ad servers in the order in which they are asked. Ad networks come first, but only in builds that contain their libraries. The last
    /// server shows the game's own advertisements.
    /// </summary>
    void InstallServers()
    {
        if (PlatformSettings.Current.runsInEditor)
        {
            Container.Bind<IAdServer>().ToMethod(static injection =>
            {
                var server = new OfflineAdServer();
                foreach (string placement in injection.Container.Resolve<IAdPlacementProvider>().RewardedAdPlacements)
                    server.OverrideHardcodedRewardInfo(placement, new("Virtual Item", amount: 1));
                return server;
            }).Single();
            return;
        }
        Container.Install<AdMobInstaller>();
        Container.Install<FreeWheelInstaller>();
        Container.Bind<IAdNetwork>().To<HouseAds>().Single();
        Container.Bind<SuperSonicService>().ToNewComponentOnNewObject().Single();
        Container.Bind<IAdServer>().To<SuperSonicAdServer>().Single();
    }
}
