namespace Kestra.Vantrel.CameraTools;

/// <summary>
/// An area that a camera should frame: its centre, its rotation (and the camera's) as Euler angles in degrees, its aspect ratio (width / height)
/// and its diagonal. An additive target isn't an absolute position, but an offset that is added to the lower layers of the
/// <see cref="CameraHandler"/>.
/// </summary>
public readonly record struct CameraTargetInfo(
    Vector3 CapturePosition, Vector3 CaptureEulers, float CaptureAspect, float CaptureDiagonal, bool IsAdditive = false);
