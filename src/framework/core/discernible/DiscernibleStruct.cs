/*
 * Stores a new value and has the base class raise the events, but only if the comparer finds a
 * difference.
 */
using System.Diagnostics.CodeAnalysis;

namespace Kestra.Vantrel.Util;

/// <summary>An observable value that always exists.</summary>
public sealed class DiscernibleStruct<T> : DiscernibleHolder<T> where T : struct
{
    readonly IEqualityComparer<T> comparer;

    public DiscernibleStruct(T initialValue = default, IEqualityComparer<T>? comparer = null) : base(initialValue) =>
        this.comparer = comparer ?? DiscernibleUtility.GetDefaultComparer<T>();

    public void UpdateValue(T newValue)
    {
        var previous = Current;
        // With a tolerance, small steps are measured against the last stored value, so they can
        // add up to a change.
        if (comparer.Equals(previous, newValue)) return;
        // Must precede RaiseChanged, which reads the new value through TryGetCurrentValue.
        Current = newValue;
        RaiseChanged(previous, hadPrevious: true);
    }

    public override bool TryGetCurrentValue([NotNullWhen(true)] out T value)
    {
        value = Current;
        return true;
    }
}
