/*
 * Shakes the stage camera with the chosen strength and duration at each event, and does nothing if
 * no camera was injected.
 */
using Vell.Game.Battle;

namespace Vell.Arena;

public sealed class OnActionShakeCamera : Component, IActionResponder
{
    // Null in headless fights, which have no camera.
    [InjectOptional] readonly StageCamera? stageCamera;

    [Authored] public float shakeIntensityNormalized = .3f;
    [Authored] public float duration = .2f;

    public void DispatchEvent(IVantrelWrapper? extras) => stageCamera?.Shake(shakeIntensityNormalized, duration);
}
