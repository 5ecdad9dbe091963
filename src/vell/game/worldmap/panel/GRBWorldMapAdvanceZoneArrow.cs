/*
 * Blends an arrow's colour from idle to activated, and makes it pop when it becomes full. The idle
 * colour is read from the image at initialization, so both public methods initialize first.
 */
namespace Vell.Game.WorldMap;

/// <summary>One of the arrows that light up while the player pulls towards another planet.</summary>
public sealed class GRBWorldMapAdvanceZoneArrow : VantrelInitializableBehaviour
{
    const float PopScale = 1.5f, PopTime = .2f;

    [Authored] internal Image imageFill = null!;
    [Authored] internal Color colorActivated = Color.White;

    Color colorIdle;
    float activationPercent;
    JTween? tweenPopScale;

    /// <param name="t">Between 0 and 1.</param>
    public void SetActivationPercent(float t)
    {
        Initialize();
        // Compares with the old value before it is overwritten: going from .9 to 1 pops, staying
        // at 1 doesn't.
        if (t >= 1 && activationPercent < 1) PlayPopAnim();
        activationPercent = Math.Clamp(t, 0, 1);
        imageFill.Color = Color.Lerp(colorIdle, colorActivated, activationPercent);
    }

    public void PlayPopAnim()
    {
        Initialize();
        tweenPopScale.IfAlive()?.Destroy();
        Transform.LocalScale = new(PopScale);
        tweenPopScale = Object.Add<JTween>();
        tweenPopScale.EaseTo(new TweenableTransformScale(Transform, Vector3.One), PopTime, EaseType.EaseInCubic);
    }

    protected override void Initialized() => colorIdle = imageFill.Color;
}
