using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using Vell.Game.Online;
using Vell.Game.Services;

namespace Vell.App;

/// <summary>Binds what a restart creates again: texts, saved data, preferences, sound, time, and the connection to the server.</summary>
public sealed class VellSystemIgnitionInstaller : InstallerComponent
{
    /// <summary>Holds one folder for each language.</summary>
    public const string TextsFolder = "Localization";

    public override void InstallBindings()
    {
        Container.Install<TextsInstaller>(TextsFolder);
        Container.Install<SaveManagerInstaller>();
        Container.Bind<AudioPlayer>().AndInterfaces().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<PreferenceManager>().Single();
        Container.Bind<AudioManager>().ToNewComponentOnNewObject().Single().Eager();
        // For windows that can open before the game's own services exist. The game binds its own later, which also know the live content.
        Container.Bind<IAssetRetrievalService>().To<AssetRetrievalService>().Single();
        Container.Bind<UISoundManager>().ToComponentOfTemplate(UISoundManager.Template).Single();
        Container.Bind<MultiTouchService>().ToNewComponentOnNewObject().Single().Eager();
        Container.Install<ActionResponderSystemBaseInstaller>();
        Container.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single().Eager();
        Container.Install<VellOnlineInstaller>();
        // Bound as an instance, because the container would dispose a promise that it constructs itself, and disposing fails as long as there is no session.
        Container.Bind<Deferred<PlayerSessionInitResult>>().ToInstance(new());
        Container.Install<AnalyticsInstaller>();
        Container.Bind<SceneSystemIgnition>().ToNewComponentOnNewObject().Single().Eager();
    }
}
