namespace Kestra.Vantrel.CameraTools;

/// <summary>
/// An area that a camera shall frame: its centre, how it (and the camera) is turned in Euler degrees, width by height, and diagonal.
/// An additive one is a change to what the layers below show, not a place.
/// </summary>
public readonly record struct CameraTargetInfo(
    Vector3 CapturePosition, Vector3 CaptureEulers, float CaptureAspect, float CaptureDiagonal, bool IsAdditive = false);
