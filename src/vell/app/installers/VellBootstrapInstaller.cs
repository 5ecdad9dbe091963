/*
 * Sets up the services that outlive a single screen. InstallBindings first installs the
 * subsystems, then binds single services and settings, and finally calls StartServices for those
 * that must exist before anything asks for them. Two injected values change the result: the
 * destination decides about the tutorial, and the optional debug configuration can force a safe
 * area.
 */
using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.Notifications;
using Kestra.Vantrel.Tasks;
using Kestra.Vantrel.Util;
using Vell.Framework.Localization;
using Vell.Game.Ads;
using Vell.Game.Analytics;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Game.Online;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.Shop;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.App;

/// <summary>
/// Binds the game-wide services that the menu, the map and the battle share. Each subsystem has its own installer.
/// Services that are needed from the start are created in <see cref="StartServices"/>.
/// </summary>
public sealed class VellBootstrapInstaller : InstallerComponent
{
    /// <summary>
    /// Null when no debug launch is configured. The safe area then isn't bound here.
    /// </summary>
    [InjectOptional] readonly DebugLaunchConfig? debugLaunchConfig;
    [Inject] readonly Destination destination = null!;

    public override void InstallBindings()
    {
        VellAnalyticsContextInstaller.Install(Container, VellAnalyticsContexts.Global.ContextName);
        // Needs audio playback and the player's preferences, so both must be bound before this
        // installer runs.
        Container.Install<ServicesInstaller>();
        Container.Install<ModelInstaller>();
        Container.Install<EncountersInstaller>();
        Container.Install<NavigationInstaller>();
        Container.Install<VellOnlineProfileInstaller>();
        Container.Install<RewardsInstaller>();
        Container.Bind<CustomItemTypeTransactionalAnalyticsRegistry>().Single();
        Container.Install<LocalizationResourcesInstaller>();
        // There is no tutorial when the game was opened in a certain scene: it would lead the player somewhere else.
        bool hasTutorial = destination.SceneName == null;
        // The installer runs in either case and gets the decision as its argument. With a scene
        // name set, hasTutorial is false.
        Container.Install<VellTutorialInstaller>(hasTutorial);
        Container.Install<PurchasesInstaller>();
        Container.Install<VellGiftBoxInstaller>();
        Container.Install<LiveEventsInstaller>();
        Container.Install<StandardLocalNotificationsInstaller>();
        // Eager creates this component although nothing has asked for it. The start flow, the
        // saver and the periodic tasks below are bound the same way, while EnergyMeterService
        // waits for its first use.
        Container.Bind<VellLocalNotificationScheduler>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<GameStartFlow>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<UnsentChoicesSaver>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<FirstGameScene>().Single();
        Container.Bind<VellGameDataUpgrader>().Single();
        Container.Bind<EnergyMeterService>().ToNewComponentOnNewObject().Single();
        // The limit is in seconds: 3600 is one hour of suspension.
        Container.Bind<SuspendedGameRestartConfig>().ToInstance(new() { SuspendedSecondsBeforeRestart = 3600 });
        Container.Install<SuspendedGameRestoreInstaller>();
        Container.Install<AdsInstaller>();
        Container.Bind<PeriodicTaskService>().ToNewComponentOnNewObject().Single().Eager();
        // Binds the class and its interfaces to one shared instance, so asking by either gives the
        // same object.
        Container.Bind<SparringBattles>().AndInterfaces().Single();
        Container.Bind<LocalizedDialogGenerator>().ToMethod(static context => new(context.Container.Resolve<LocalizationService>())).Single();
        Container.Bind<IVersionPathProvider>().To<VersionTextPathProvider>().Single();
        // This and the next binding have no instance of their own: the provider is looked up among
        // the parents of the object that asks.
        Container.Bind<ITierProvider>().FromParents();
        Container.Bind<ISelectableElementProvider>().FromParents();
        // Adds the interface's camera to the configurations of this type. FightInstaller adds two
        // more for a fight, so none of these bindings should be taken for the only one.
        Container.Bind<CameraIdentifierService.IdentifierConfig>()
            .ToGetter<UICamera>(static ui => new CameraIdentifierService.IdentifierConfig { Camera = ui.Camera });
        // On narrower screens than those that the art is drawn for, a part of the height stays unused.
        Container.Bind<ContrainResolutionByAspectRatioConfig>()
            .WithArguments(ScreenInfo.CanvasWidth, ScreenInfo.ReferenceHeight, ContrainResolutionByAspectRatioConfig.MaxAspectRatioConstrainMode.Height).Single();
        // Only a debug launch with a configured safe area gets this binding. Landscape selects the
        // wide type, and every other value the tall one.
        if (debugLaunchConfig?.SafeAreaActivenessConfig is { } safeArea)
        {
            const bool isSafeAreaOn = true;
            var type = safeArea == SafeAreaActivenessConfig.Landscape ? eSafeAreaType.IPHONE_X_WIDE : eSafeAreaType.IPHONE_X_TALL;
            Container.Bind<SafeAreaConfig>().WithArguments(isSafeAreaOn, type).Single();
        }
        // Comes last, after the bindings that the started services may depend on.
        StartServices();
    }

    /// <summary>
    /// Lists services whose creation shouldn't wait for a first user. ServicesInstaller, for
    /// example, binds UISoundManager, ResourcesService and FrameRateManager without Eager, so
    /// without these calls they would appear only when something asked for them. A new service that
    /// must run from the start needs either Eager or a line here.
    /// </summary>
    void StartServices()
    {
        Container.ResolveAfterInstall<UISoundManager>();
        Container.ResolveAfterInstall<SceneDatabase>();
        Container.ResolveAfterInstall<VellNavigablePanelDatabase>();
        Container.ResolveAfterInstall<IVersionPathProvider>();
        Container.ResolveAfterInstall<PendingMenuManager>();
        Container.ResolveAfterInstall<VellScriptableDatabase>();
        Container.ResolveAfterInstall<ProfileInterface>();
        Container.ResolveAfterInstall<PersistantPreferenceManager>();
        Container.ResolveAfterInstall<LootManager>();
        Container.ResolveAfterInstall<ResourcesService>();
        Container.ResolveAfterInstall<IAssetRetrievalService>();
        Container.ResolveAfterInstall<FrameRateManager>();
        // Sets the speed of time, so it has to exist from the start.
        Container.ResolveAfterInstall<TimeDilationManager>();
    }
}
