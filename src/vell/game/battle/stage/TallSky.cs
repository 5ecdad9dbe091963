namespace Vell.Game.Battle;

/// <summary>Enlarges the sky upwards if the screen is higher than the picture that was drawn.</summary>
public sealed class TallSky : Component
{
    /// <summary>The sky reaches a little beyond the edges of the screen, because the camera may shake.</summary>
    const float Spare = 1.02f;

    [Authored] internal float drawnHeight;
    [InjectOptional] readonly StageCamera? stageCamera;
    Vector3 originalPosition, originalScale;

    protected override void Start() => (originalPosition, originalScale) = (Transform.LocalPosition, Transform.LocalScale);

    protected override void LateFrame()
    {
        if (stageCamera?.Get<Camera>() is not { Aspect: > 0 } camera) return;
        float growth = MathF.Max(1, StageView.Width / camera.Aspect / drawnHeight) * Spare;
        if (originalScale.X * growth == Transform.LocalScale.X) return;
        Transform.LocalScale = originalScale with { X = originalScale.X * growth, Y = originalScale.Y * growth };
        // Keeps the lower edge in place.
        Transform.LocalPosition = originalPosition with { Y = originalPosition.Y + (growth - 1) * drawnHeight / 2 * originalScale.Y };
    }
}
