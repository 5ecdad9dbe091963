namespace Vell.Game.Tutorial;

/// <summary>The tutorial. Without phases it is over at once.</summary>
public sealed class VellTutorialInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<TutorialTracker>().ToNewComponentOnNewObject().Single().Eager();
}
