using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel;

/// <summary>
/// Tweens one value over game time and then destroys itself: who keeps one asks whether it is alive before the next tween. Its promise
/// resolves at the end, when another tween takes its place, or when the component is destroyed.
/// </summary>
public class JTween : Component
{
    Deferred? promise;
    EaseType ease;
    Curve? easeCurve;
    float duration;
    ITweenableValue? tweenValue;
    float elapsed;
    float remainingDelay;

    protected override bool IsInUse => tweenValue != null;

    public IPromise EaseTo(ITweenableValue tweenValue, float time, EaseType ease = EaseType.Linear, float delay = 0) =>
        StartTween(tweenValue, time, null, ease, delay);

    /// <param name="ease">At least two keys; from the first to the last it stretches over the tween's time.</param>
    public IPromise EaseTo(ITweenableValue tweenValue, float time, Curve ease, float delay = 0) =>
        StartTween(tweenValue, time, ease, EaseType.Linear, delay);

    public IPromise StartTween(ITweenableValue tweenValue, float time, Curve? easeCurve, EaseType easeType, float delay)
    {
        var (replaced, started) = (promise, new Deferred());
        promise = started;
        if (replaced != null && replaced.IsPending()) replaced.Resolve();
        // Who waited for the old one may have begun yet another.
        if (promise != started) return started;
        elapsed = 0;
        ease = easeType;
        this.easeCurve = easeCurve;
        duration = time;
        remainingDelay = Math.Max(delay, 0);
        this.tweenValue = tweenValue;
        tweenValue.SetTweenAmount(0);
        return started;
    }

    public static float Linear(float a) => a;
    public static float EaseInCubic(float a) => a * a * a;
    public static float EaseOutCubic(float a) => 1 - EaseInCubic(1 - a);
    public static float EaseInElastic(float a) => 1 - EaseOutElastic(1 - a);
    public static float EaseOutElastic(float a) => MathF.Pow(2, -10 * a) * MathF.Sin((a - 0.075f) * 6.2831855f / 0.3f) + 1;

    protected override void Frame()
    {
        if (tweenValue == null) return;
        float deltaTime = World.Time.Delta;
        if (remainingDelay > 0)
        {
            remainingDelay -= deltaTime;
            if (remainingDelay <= 0) elapsed = -remainingDelay;
            return;
        }

        elapsed += deltaTime;
        bool isFinished = duration <= 0 || elapsed >= duration;
        float amount = isFinished ? 1 : Math.Max(0, elapsed / duration);
        if (easeCurve != null && easeCurve.Length < 2)
        {
            Snitch.LogError($"The curve that controls the tween has too few keys: {easeCurve.Length}, it needs at least 2", this);
            (isFinished, amount) = (true, 1);
        }
        else amount = Ease(amount);

        tweenValue.SetTweenAmount(amount);
        if (isFinished) Destroy();
    }

    protected override void Destroyed()
    {
        tweenValue = null;
        var ended = promise;
        if (ended == null || !ended.IsPending()) return;
        promise = null;
        ended.Resolve();
    }

    float Ease(float amount)
    {
        if (easeCurve != null)
        {
            float start = easeCurve.First.Time, end = easeCurve.Last.Time;
            return easeCurve.Evaluate(start + amount * (end - start));
        }
        return ease switch
        {
            EaseType.EaseInCubic => EaseInCubic(amount),
            EaseType.EaseOutCubic => EaseOutCubic(amount),
            EaseType.EaseInElastic => EaseInElastic(amount),
            EaseType.EaseOutElastic => EaseOutElastic(amount),
            _ => amount,
        };
    }
}
