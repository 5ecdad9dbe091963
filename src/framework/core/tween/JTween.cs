using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel;

/// <summary>
/// Tweens one value over game time and then destroys itself, so callers that keep a reference must check whether it is alive before they start
/// the next tween. The promise resolves when the tween ends, when another one replaces it, or when the component is destroyed.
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
        StartTween(tweenValue, time, easeCurve: null, ease, delay);

    /// <param name="ease">Needs at least two keys. The section from the first to the last key is stretched over the duration.</param>
    public IPromise EaseTo(ITweenableValue tweenValue, float time, Curve ease, float delay = 0) =>
        StartTween(tweenValue, time, ease, EaseType.Linear, delay);

    public IPromise StartTween(ITweenableValue tweenValue, float time, Curve? easeCurve, EaseType easeType, float delay)
    {
        var (replacedPromise, newPromise) = (promise, new Deferred());
        promise = newPromise;
        if (replacedPromise != null && replacedPromise.IsPending()) replacedPromise.Resolve();
        // A callback of the replaced tween may have started yet another one.
        if (promise != newPromise) return newPromise;
        elapsed = 0;
        ease = easeType;
        this.easeCurve = easeCurve;
        duration = time;
        remainingDelay = Math.Max(delay, 0);
        this.tweenValue = tweenValue;
        tweenValue.SetTweenAmount(0);
        return newPromise;
    }

    public static float Linear(float a) => a;
    public static float EaseInCubic(float a) => a * a * a;
    public static float EaseOutCubic(float a) => 1 - EaseInCubic(1 - a);
    public static float EaseInElastic(float a) => 1 - EaseOutElastic(1 - a);

    /// <summary>
    /// Oscillates around the end value, with a period of 0.3 and an amplitude that halves every 0.1. The shift by a quarter of a period makes it
    /// start at 0.
    /// </summary>
    public static float EaseOutElastic(float a) => MathF.Pow(2, -10 * a) * MathF.Sin((a - 0.075f) * MathF.Tau / 0.3f) + 1;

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
        var currentPromise = promise;
        if (currentPromise == null || !currentPromise.IsPending()) return;
        promise = null;
        currentPromise.Resolve();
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
