/*
 * Finds the handler anew on each access, adding one if the living camera has none; otherwise it
 * gives null.
 */
using Kestra.Vantrel.CameraTools;

namespace Vell.Framework.Presentation;

/// <summary>Provides the handler of an authored camera.</summary>
public sealed class TargetCamera : Component, ICameraHandlerSource
{
    [Authored] public Camera? targetCam;

    [Inject] readonly Instantiator instantiator = null!;

    public CameraHandler? CameraHandler => MainCameraSource.HandlerOf(targetCam, instantiator);
}
