namespace Kestra.Vantrel.CameraTools;

/// <summary>What a scene with chase cameras, camera offsets or shakes needs.</summary>
public sealed class CameraToolsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IChaseCameraConfig>().FromOwnObject();
        Container.Bind<ICameraHandlerSource>().To<MainCameraSource>().Single();
        Container.Bind<ChaseCamera.Factory>().Single();
    }
}
