namespace Kestra.Vantrel.CameraTools;

/// <summary>Binds one manager of shakes on a layer of its own.</summary>
public sealed class CameraShakeInstaller(int offsetLayer) : Installer
{
    public static void Install(Container container, int offsetLayer) => container.Install<CameraShakeInstaller>(offsetLayer);

    public override void InstallBindings() => Container.Bind<CameraShakeManager>().ToMethod(injection =>
    {
        var manager = injection.Container.Instantiator.Create<CameraShakeManager>();
        manager.OffsetLayer = offsetLayer;
        return manager;
    }).Single();
}

/// <summary>The same for a scene.</summary>
public sealed class CameraShakeSceneInstaller : InstallerComponent
{
    [Authored] public int OffsetLayer = 100;

    public override void InstallBindings() => CameraShakeInstaller.Install(Container, OffsetLayer);
}
