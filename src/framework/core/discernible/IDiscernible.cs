using System.Diagnostics.CodeAnalysis;

namespace Kestra.Vantrel.Util;

/// <summary>
/// An observable value. Handlers run synchronously, in the order in which they subscribed, and only if the value really changes: first all of
/// <see cref="OnValueChanged"/>, then all of <see cref="OnObservableChanged"/>.
/// </summary>
public interface IDiscernible<T>
{
    event Action? OnValueChanged;

    /// <summary>Passes the old and the new value, and this object.</summary>
    event DiscernibleChanged<T, IDiscernible<T>>? OnObservableChanged;

    /// <summary>Returns false if there is no value at the moment.</summary>
    bool TryGetCurrentValue([NotNullWhen(true)] out T? value);
}

/// <summary>A discernible whose current value can be read directly. It is null only for objects that may be absent.</summary>
public interface IDiscernibleValue<T> : IDiscernible<T>
{
    /// <summary>The same as the inherited event, but passes this object as an <see cref="IDiscernibleValue{T}"/>.</summary>
    new event DiscernibleChanged<T, IDiscernibleValue<T>>? OnObservableChanged;

    T? Current { get; }
}

public delegate void DiscernibleChanged<T, in TDiscernible>(DiscernibleChangedEvent<T> e, TDiscernible observable);

/// <summary>Describes a change. An absent value is given as the type's default value.</summary>
public readonly record struct DiscernibleChangedEvent<T>(T? PreviousValue, bool HadPreviousValue, T? NewValue, bool HasNewValue);
