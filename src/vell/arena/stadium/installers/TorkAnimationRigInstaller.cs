namespace Vell.Arena;

/// <summary>Binds the sequencer with which the rig of a model plays its named animations.</summary>
public sealed class TorkAnimationRigInstaller(SceneObject model) : Installer
{
    public override void InstallBindings()
    {
        if (model.Get<TimelineDirector>() == null) model.Add<TimelineDirector>();
        Container.Bind<TimelineSequencer.Config>().ToInstance(new() { StopOnAwake = true, WrapMode = TimelineWrap.None });
        Container.Bind<TimelineSequencer>().ToNewComponentOn(model).Single();
    }
}
