using System.Diagnostics.CodeAnalysis;

namespace Kestra.Vantrel.Util;

/// <summary>An observable object, which may be null. The current object's Equals method decides whether a new one is a change.</summary>
public sealed class DiscernibleClass<T>(T? initialValue = null) : DiscernibleHolder<T>(initialValue) where T : class
{
    public void UpdateValue(T? newValue)
    {
        var previous = Current;
        if (previous == null ? newValue == null : newValue != null && previous.Equals(newValue)) return;
        Current = newValue;
        RaiseChanged(previous, previous != null);
    }

    public override bool TryGetCurrentValue([NotNullWhen(true)] out T? value)
    {
        value = Current;
        return value != null;
    }
}
