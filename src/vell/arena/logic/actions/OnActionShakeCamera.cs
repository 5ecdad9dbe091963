using Kestra.Vantrel.CameraTools;

namespace Vell.Arena;

public sealed class OnActionShakeCamera : Component, IActionResponder
{
    // Fights that nobody watches have no camera.
    [InjectOptional] readonly CameraShakeManager? cameraShakeManager;

    [Authored] public float shakeIntensityNormalized = .3f;
    [Authored] public float duration = .2f;

    public void DispatchEvent(IVantrelWrapper? provider) => cameraShakeManager?.Shake(shakeIntensityNormalized, duration);
}
