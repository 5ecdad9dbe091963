/*
 * Puts the loading panel, scene loading, the UI camera and the language services into the
 * container of the start scene, from which the other game scenes descend through their Parent. The
 * authored panel must be set before InstallBindings runs, as StartScene does while it adds this
 * component.
 */
using Kestra.Vantrel.Tasks;
using Vell.Framework.Data;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.App;

/// <summary>Binds what lives for the whole run: the screen, the loading of scenes, and the player's language.</summary>
public sealed class VellStartSceneInstaller : InstallerComponent
{
    [Authored] public LoadingPanel loadingPanel = null!;

    [InjectOptional] readonly DebugLaunchConfig? launchConfig;

    public override void InstallBindings()
    {
        Container.Bind<RegionSetDatabase>().Single();
        Container.Install<DeviceLocaleInstaller>();
        Container.Install<LanguageInstaller>();
        // Applies only if a launch configuration was injected and its LanguageOverride is not
        // null.
        if (launchConfig?.LanguageOverride is { } language)
            Container.Bind<ILanguageService>().To<OverriddenSystemLanguageService>().WithArguments(language).Single();
        Container.Bind<IBuildNumber>().To<BuildNumberProvider>().Single();
        Container.Bind<AsyncLoadManager>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<LoadingPanel>().ToInstance(loadingPanel);
        // Both types lead to the one panel bound above.
        Container.Bind<ILoadingScreen>().ToAlias<LoadingPanel>();
        Container.Signals.Declare<RequestRestartGameSignal>();
        Container.Bind<Foreground>().ToNewComponentOnNewObject().Single();
        Container.Bind<UICamera>().ToComponentOfTemplate(UICamera.Template).Single().Eager();
        Container.Install<DispatcherInstaller>();
        Container.Install<LoadingTasksInstaller>();
    }
}
