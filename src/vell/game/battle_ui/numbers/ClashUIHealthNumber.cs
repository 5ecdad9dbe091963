using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>A number that flies in an arc or in a line, fades, and is gone.</summary>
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
        StartRoutine(Fly(duration, part =>
        {
            float way = heightBounceCurve.Evaluate(part), height = MathF.Sin(Math.Clamp(way, 0, 1) * MathF.PI);
            Transform.LocalPosition = Vector3.Lerp(start, end, way) + new Vector3(height, heightBounceAmount * height, height);
            Transform.LocalScale = new(float.Lerp(scaleBegin, scaleEnd, scaleBounceCurve.Evaluate(part)));
        }));

    public void AnimateHeal(Vector3 start, Vector3 end, float duration) =>
        StartRoutine(Fly(duration, part => Transform.LocalPosition = Vector3.Lerp(start, end, part)));

    IEnumerator Fly(float duration, Action<float> move)
    {
        for (float time = 0; time < duration; time += World.Time.Delta)
        {
            float part = time / duration;
            move(part);
            text.Color = text.Color.WithAlpha(MathF.Min(1, Map(part, .5f, 1, 1, 0)));
            yield return null;
        }
        finishedDeferred.Resolve();
        Object.Destroy();
    }
}
