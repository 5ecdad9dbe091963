namespace Vell.Arena;

/// <summary>Binds what a scene needs to show a stadium: the camera that films it, and aliens that ride saucers.</summary>
public sealed class StadiumSceneInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ShotCamera>().FromScene().Single();
        Container.Bind<SaucerRider.Factory>().Single();
    }
}
