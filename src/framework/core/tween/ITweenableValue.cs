namespace Kestra.Vantrel;

public interface ITweenableValue
{
    /// <param name="t">Between 0 and 1, but elastic easing exceeds both ends.</param>
    void SetTweenAmount(float t);
}

public abstract class TweenableValue<T>(T startValue, T endValue) : ITweenableValue
{
    public T StartValue { get; set; } = startValue;
    public T EndValue { get; set; } = endValue;

    public abstract void SetTweenAmount(float t);
}

/// <summary>Passes the amount to a function that sets the value.</summary>
public class TweenableActionValue<T>(T startValue, T endValue, TweenableActionValue<T>.SetValueDelegate setValueFn)
    : TweenableValue<T>(startValue, endValue)
{
    public delegate void SetValueDelegate(float t, T startValue, T endValue);

    public override void SetTweenAmount(float t) => setValueFn(t, StartValue, EndValue);
}
