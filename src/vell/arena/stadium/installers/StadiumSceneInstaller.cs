namespace Vell.Arena;

/// <summary>What a scene needs to show a stadium: the camera that films it, and aliens who ride saucers.</summary>
public sealed class StadiumSceneInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ShotCamera>().FromScene().Single();
        Container.Bind<SaucerRider.Factory>().Single();
    }
}
