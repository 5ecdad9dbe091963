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

/// <summary>What single pieces of the game need around them. Nothing is stored: switches fall back with the next run.</summary>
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
        InstallPlayer(container, new());
        container.Bind<VellPurchaseDatabase>().AndInterfaces().Single();
        container.Bind<OfflinePurchaseService>().AndInterfaces().ToNewComponentOnNewObject().Single();
        container.Bind<MultiTouchService>().ToNewComponentOnNewObject().Single();
        container.ResolveAfterInstall<TimeDilationManager>();
        container.Signals.Declare<RequestRestartGameSignal>();
    }

    /// <summary>
    /// Somebody who plays, with all that belongs to their collection. The gallery's own visitor is unknown to the server and owns nothing; for
    /// others give a container below.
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

    /// <summary>Without one everything is as if the network were away.</summary>
    static void InstallServer(Container container)
    {
        container.Install<VellOnlineInstaller>(container.TryResolve<ServerAddress>() ?? new(new("http://127.0.0.1:1"), MessageEncrypterDecrypter.DefaultKeyBase));
        container.Bind<Deferred<PlayerSessionInitResult>>().ToInstance(new());
        container.Install<AnalyticsInstaller>();
    }

    static void InstallTexts(Container container)
    {
        container.Install<LanguageInstaller>();
        container.Install<TextsInstaller>(VellSystemIgnitionInstaller.TextsFolder);
        // The game has its texts before the first scene that uses them; here they are used while the scene is put together.
        container.Resolve<ILocalizationXMLDocProvider>();
        container.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single();
    }

    static DeferrablePersistentDataContainer CreateInMemorySave()
    {
        var nowhere = new VellSaveStackConfigMapper("");
        var files = new RedundantSaveFileManager(new SaveStoreByteBufferReaderWriter(nowhere), nowhere);
        var save = new DeferrablePersistentDataContainer(nowhere.SaveFilePath, new DataContainerCustomByteBufferSerializer(), files);
        save.RequestDeferredSave();
        return save;
    }
}
