namespace Kestra.Vantrel.CameraTools;

/// <summary>The bindings for scenes with chase cameras, camera offsets or camera shakes.</summary>
public sealed class CameraToolsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IChaseCameraConfig>().FromOwnObject();
        Container.Bind<ICameraHandlerSource>().To<MainCameraSource>().Single();
        Container.Bind<ChaseCamera.Factory>().Single();
    }
}
