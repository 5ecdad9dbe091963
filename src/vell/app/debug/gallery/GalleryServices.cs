using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Framework.SaveLoad;
using Vell.Game.Analytics;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.Shop;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>
/// Binds the services that parts of the game need when they are shown by themselves. Nothing is saved: settings return to their defaults at the
/// next start.
/// </summary>
public static class GalleryServices
{
    public static void Install(Container container)
    {
        container.Install<ActionResponderSystemBaseInstaller>();
        InstallTexts(container);
        container.Bind<DeferrablePersistentDataContainer>().ToMethod(static _ => CreateInMemorySave()).Single();
        container.Bind<VellSaveManager>().AndInterfaces().Single();
        container.Bind<AudioPlayer>().AndInterfaces().ToNewComponentOnNewObject().Single();
        container.Bind<PreferenceManager>().Single();
        container.Bind<AudioManager>().ToNewComponentOnNewObject().Single();
        container.Bind<AsyncLoadManager>().ToNewComponentOnNewObject().Single();
        container.Install<FlumewayBuildServicesInstaller>();
        container.Bind<IBuildNumber>().To<BuildNumberProvider>().Single();
        container.Install<ServicesInstaller>();
        container.Bind<Foreground>().ToNewComponentOnNewObject().Single();
        container.Install<NavigationInstaller>();
        container.Install<ScreenInstaller>();
        container.Bind<GalleryPlayer>().ToNewComponentOnNewObject().Single();
        container.Bind<Camera>().FromScene().Single();
        container.Bind<CameraIdentifierService.IdentifierConfig>()
            .ToGetter<Camera>(static camera => new CameraIdentifierService.IdentifierConfig { Camera = camera }).Single();
        InstallServer(container);
        InstallPlayer(container, session: new());
        container.Bind<VellPurchaseDatabase>().AndInterfaces().Single();
        container.Bind<OfflinePurchaseService>().AndInterfaces().ToNewComponentOnNewObject().Single();
        container.Bind<MultiTouchService>().ToNewComponentOnNewObject().Single();
        container.ResolveAfterInstall<TimeDilationManager>();
        container.Signals.Declare<RequestRestartGameSignal>();
    }

    /// <summary>
    /// Binds a player and everything that belongs to a collection.
    /// The gallery's own player is unknown to the server and owns nothing; bind other players in a child container.
    /// </summary>
    public static void InstallPlayer(Container container, PlayerSessionInitResult session)
    {
        container.Bind<PlayerSessionInitResult>().ToInstance(session);
        container.Install<ModelInstaller>();
        container.Install<CollectionInstaller>();
        container.Install<RewardsInstaller>();
        container.Install<EncountersInstaller>();
        container.Bind<EnergyMeterService>().ToNewComponentOnNewObject().Single();
        container.Bind<LiveOpsPayloadCollection>().ToInstance(new());
        container.Bind<CustomItemTypeTransactionalAnalyticsRegistry>().Single();
        container.Install<VellOnlineProfileInstaller>();
        container.Install<VellTutorialInstaller>();
    }

    /// <summary>
    /// Uses the server with which the game was started. Without one, everything behaves as if the network were down, because nothing listens at
    /// port 1.
    /// </summary>
    static void InstallServer(Container container)
    {
        container.Install<VellOnlineInstaller>(container.TryResolve<ServerAddress>() ?? new(new("http://127.0.0.1:1"), MessageEncrypterDecrypter.DefaultKeyBase));
        // Never settled: the gallery doesn't start a session by itself.
        container.Bind<Deferred<PlayerSessionInitResult>>().ToInstance(new());
        container.Install<AnalyticsInstaller>();
    }

    static void InstallTexts(Container container)
    {
        container.Install<LanguageInstaller>();
        container.Install<TextsInstaller>(VellSystemIgnitionInstaller.TextsFolder);
        // Loads the texts now: pages need them while the scene is still being built, earlier than in the game.
        container.Resolve<ILocalizationXMLDocProvider>();
        // Texts about time, such as countdowns, need it.
        container.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single();
    }

    static DeferrablePersistentDataContainer CreateInMemorySave()
    {
        var configMapper = new VellSaveStackConfigMapper(dataFolder: "");
        var files = new RedundantSaveFileManager(new SaveStoreByteBufferReaderWriter(configMapper), configMapper);
        var save = new DeferrablePersistentDataContainer(configMapper.SaveFilePath, new DataContainerCustomByteBufferSerializer(), files);
        // Nothing finishes the returned lens, so that nothing is ever written to a file.
        save.RequestDeferredSave();
        return save;
    }
}
