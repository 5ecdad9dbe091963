using Vell.Game.Battle;

namespace Vell.Arena;

public sealed class OnActionShakeCamera : Component, IActionResponder
{
    // Fights that nobody watches have no camera.
    [InjectOptional] readonly StageCamera? stageCamera;

    [Authored] public float shakeIntensityNormalized = .3f;
    [Authored] public float duration = .2f;

    public void DispatchEvent(IVantrelWrapper? provider) => stageCamera?.Shake(shakeIntensityNormalized, duration);
}
