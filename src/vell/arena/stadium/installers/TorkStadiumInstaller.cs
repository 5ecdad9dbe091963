using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>Binds the views, the light, and the panel that announces a bout. It belongs on a stadium that has a context of its own.</summary>
public sealed class TorkStadiumInstaller : InstallerComponent
{
    /// <summary>The colour of the environment's light.</summary>
    [Authored] public Color LightColor = Color.White;

    /// <summary>The path of the <see cref="TorkStadiumShotInstaller"/>.</summary>
    [Authored] public string defaultStadiumInstallerResource = "Prefabs/Environment/DefaultStadiumShotInstaller";

    public override void InstallBindings()
    {
        Container.Install(World.Resources.Load<TorkStadiumShotInstaller>(defaultStadiumInstallerResource));
        Container.Bind<TorkStadium>().ToInstance(Object.GetInChildren<TorkStadium>(includeInactive: true)!);
        Container.Bind<StadiumFloor>().Single();
        Container.Bind<LaunchSequencePanel>().ToComponentOfTemplate(LaunchTemplate.Path).Single();
        Container.Bind<TorkStadiumLightingInfo>().ToInstance(new(LightColor));
        Container.Bind<ITimelineReferenceBinder>().ToMethod(static context => new TimelineTrackBinder(
            [(typeof(TimeDilationTrack), context.Container.Resolve<TimeDilationManager>())])).Single();
    }
}
