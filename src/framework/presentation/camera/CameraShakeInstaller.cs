namespace Kestra.Vantrel.CameraTools;

/// <summary>Binds a single camera shake manager, which uses its own layer.</summary>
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

/// <summary>Binds the camera shake manager for a scene.</summary>
public sealed class CameraShakeSceneInstaller : InstallerComponent
{
    [Authored] public int OffsetLayer = 100;

    public override void InstallBindings() => CameraShakeInstaller.Install(Container, OffsetLayer);
}
