/*
 * UpdateValue stores a differing value before it raises the events, so handlers that read it back
 * get the new state.
 */
namespace Kestra.Vantrel.Util;

/// <summary>An observable value that may be absent.</summary>
public sealed class DiscernibleNullableStruct<T>(T? initialValue = null, IEqualityComparer<T>? comparer = null) : IDiscernible<T>
    where T : struct
{
    readonly IEqualityComparer<T> comparer = comparer ?? DiscernibleUtility.GetDefaultComparer<T>();
    T? current = initialValue;

    public event Action? OnValueChanged;
    public event DiscernibleChanged<T, IDiscernible<T>>? OnObservableChanged;

    public void UpdateValue(T? newValue)
    {
        var previous = current;
        // Going from null to 0 is a change, since HasValue differs; the comparer is asked only if
        // both exist.
        if (previous.HasValue == newValue.HasValue
            && (!previous.HasValue || comparer.Equals(previous.Value, newValue.GetValueOrDefault()))) return;
        current = newValue;
        OnValueChanged?.Invoke();
        // Reads the field again: if an OnValueChanged handler has updated it, this passes the
        // latest value.
        OnObservableChanged?.Invoke(
            new(previous.GetValueOrDefault(), previous.HasValue, current.GetValueOrDefault(), current.HasValue), this);
    }

    public bool TryGetCurrentValue(out T value)
    {
        value = current.GetValueOrDefault();
        return current.HasValue;
    }
}
