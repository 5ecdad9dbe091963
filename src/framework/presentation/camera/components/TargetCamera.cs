using Kestra.Vantrel.CameraTools;

namespace Vell.Framework.Presentation;

/// <summary>The handler of one authored camera.</summary>
public sealed class TargetCamera : Component, ICameraHandlerSource
{
    [Authored] public Camera? targetCam;

    [Inject] readonly Instantiator instantiator = null!;

    public CameraHandler? CameraHandler => MainCameraSource.HandlerOf(targetCam, instantiator);
}
