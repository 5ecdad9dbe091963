using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using Vell.Game.Online;
using Vell.Game.Services;

namespace Vell.App;

/// <summary>Texts, what is saved, preferences, sound, time and the connection to the server: what a restart makes anew.</summary>
public sealed class VellSystemIgnitionInstaller : InstallerComponent
{
    /// <summary>Holds a folder for each language.</summary>
    public const string TextsFolder = "Localization";

    public override void InstallBindings()
    {
        Container.Install<TextsInstaller>(TextsFolder);
        Container.Install<SaveManagerInstaller>();
        Container.Bind<AudioPlayer>().AndInterfaces().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<PreferenceManager>().Single();
        Container.Bind<AudioManager>().ToNewComponentOnNewObject().Single().Eager();
        // For the buttons of windows that can open before the game is there. Its own also know the live content.
        Container.Bind<IAssetRetrievalService>().To<AssetRetrievalService>().Single();
        Container.Bind<UISoundManager>().ToComponentOfTemplate(UISoundManager.Template).Single();
        Container.Bind<MultiTouchService>().ToNewComponentOnNewObject().Single().Eager();
        Container.Install<ActionResponderSystemBaseInstaller>();
        Container.Bind<ITimeService>().To<TimeService>().ToNewComponentOnNewObject().Single().Eager();
        Container.Install<VellOnlineInstaller>();
        // The container ends what it makes, and this has no end without a player.
        Container.Bind<Deferred<PlayerSessionInitResult>>().ToInstance(new());
        Container.Install<AnalyticsInstaller>();
        Container.Bind<SceneSystemIgnition>().ToNewComponentOnNewObject().Single().Eager();
    }
}
