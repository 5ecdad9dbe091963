using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>
/// A number that flies in an arc or a line, fades, and destroys itself. The popups over a battlefield are <see cref="ClashUIHealthNumberManager"/>s.
/// </summary>
public sealed class ClashUIHealthNumber : Component
{
    [Authored] public Label text = null!;
    Curve heightBounceCurve = Curve.Line(0, 0, 1, 1), scaleBounceCurve = Curve.Line(0, 0, 1, 1);
    readonly Deferred finishedDeferred = new();

    public IPromise FinishedPromise => finishedDeferred;

    public static float Map(float x, float inMin, float inMax, float outMin, float outMax) =>
        ClashUIHealthNumberManager.map(x, inMin, inMax, outMin, outMax);

    public void SetHealthNumberInfo(string text, float size, Color color, Curve bounceCurve)
    {
        (this.text.Text, this.text.FontSize, this.text.Color) = (text, size, color);
        heightBounceCurve = scaleBounceCurve = bounceCurve;
    }

    public void AnimateDamage(Vector3 start, Vector3 end, float duration, float heightBounceAmount, float scaleBegin, float scaleEnd) =>
        StartRoutine(Fly(duration, progress =>
        {
            float easedProgress = heightBounceCurve.Evaluate(progress), height = MathF.Sin(Math.Clamp(easedProgress, 0, 1) * MathF.PI);
            // Besides rising, the arc leans slightly to the right and away from the camera.
            Transform.LocalPosition = Vector3.Lerp(start, end, easedProgress) + new Vector3(height, heightBounceAmount * height, height);
            Transform.LocalScale = new(float.Lerp(scaleBegin, scaleEnd, scaleBounceCurve.Evaluate(progress)));
        }));

    public void AnimateHeal(Vector3 start, Vector3 end, float duration) =>
        StartRoutine(Fly(duration, progress => Transform.LocalPosition = Vector3.Lerp(start, end, progress)));

    IEnumerator Fly(float duration, Action<float> move)
    {
        for (float time = 0; time < duration; time += World.Time.Delta)
        {
            float progress = time / duration;
            move(progress);
            // Fades out in the second half.
            text.Color = text.Color.WithAlpha(MathF.Min(1, Map(progress, inMin: .5f, inMax: 1, outMin: 1, outMax: 0)));
            yield return null;
        }
        finishedDeferred.Resolve();
        Object.Destroy();
    }
}
