using Vell.Game.Services;

namespace Vell.App;

/// <summary>Binds what all scenes share, from before the first one to the end of the run.</summary>
public sealed class VellProjectInstaller : Installer
{
    public override void InstallBindings()
    {
        World.Current.Time.TargetFrameRate = 60;
        bool isDebugBuild = PlatformSettings.Current.isDebugBuild;
        // With TightLips, calls of Snitch are ignored.
        Snitch.SetSnitchLevel(isDebugBuild ? SnitchLevel.LooseLips : SnitchLevel.TightLips);
        Snitch.SetLoggingLevel(isDebugBuild ? LogType.Log : LogType.Warning);
        if (isDebugBuild) Container.Bind<LogViewer>().ToComponentOfTemplate(LogViewer.Template).Single().Eager();
        Container.Bind<IGooglePlayApiKeySource>().To<GRBGooglePlayApiKeySource>().Single();
        Container.Install<FlumewayBuildServicesInstaller>();
    }
}
