using System.Diagnostics.CodeAnalysis;

namespace Kestra.Vantrel.Util;

/// <summary>
/// A value that others watch. Handlers run synchronously, in the order they subscribed, and only when the value really
/// changes: first all of <see cref="OnValueChanged"/>, then all of <see cref="OnObservableChanged"/>.
/// </summary>
public interface IDiscernible<T>
{
    event Action? OnValueChanged;
    event DiscernibleChanged<T, IDiscernible<T>>? OnObservableChanged;

    /// <summary>False when there is no value at the moment.</summary>
    bool TryGetCurrentValue([NotNullWhen(true)] out T? value);
}

/// <summary>A discernible read through its current value, which is null only where objects may be absent.</summary>
public interface IDiscernibleValue<T> : IDiscernible<T>
{
    new event DiscernibleChanged<T, IDiscernibleValue<T>>? OnObservableChanged;

    T? Current { get; }
}

public delegate void DiscernibleChanged<T, in TDiscernible>(DiscernibleChangedEvent<T> e, TDiscernible observable);

/// <summary>What changed; a value that was or is absent is given as the default one.</summary>
public readonly record struct DiscernibleChangedEvent<T>(T? PreviousValue, bool HadPreviousValue, T? NewValue, bool HasNewValue);
