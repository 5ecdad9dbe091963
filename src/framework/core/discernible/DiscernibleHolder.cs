using System.Diagnostics.CodeAnalysis;

namespace Kestra.Vantrel.Util;

/// <summary>The base class of observable values that can always be read through <see cref="Current"/>.</summary>
public abstract class DiscernibleHolder<T> : IDiscernibleValue<T>
{
    HandlerList<DiscernibleChanged<T, IDiscernibleValue<T>>> observableHandlers;

    protected DiscernibleHolder(T? initialValue) => Current = initialValue;

    public event Action? OnValueChanged;

    public event DiscernibleChanged<T, IDiscernibleValue<T>>? OnObservableChanged
    {
        add => observableHandlers.Add(value);
        remove => observableHandlers.Remove(value);
    }

    event DiscernibleChanged<T, IDiscernible<T>>? IDiscernible<T>.OnObservableChanged
    {
        add => observableHandlers.Add(value);
        remove => observableHandlers.Remove(value);
    }

    public T? Current { get; protected set; }

    public abstract bool TryGetCurrentValue([NotNullWhen(true)] out T? value);

    /// <summary>Whether any handler receives the previous value. Those of <see cref="OnValueChanged"/> don't.</summary>
    protected bool HasObservers => !observableHandlers.Handlers.IsEmpty;

    // Creates the event data after the OnValueChanged handlers: if one of them has changed the value again, the data contains the latest value.
    protected void RaiseChanged(T? previous, bool hadPrevious)
    {
        OnValueChanged?.Invoke();
        var handlers = observableHandlers.Handlers;
        if (handlers.IsEmpty) return;
        bool hasValue = TryGetCurrentValue(out var current);
        var change = new DiscernibleChangedEvent<T>(previous, hadPrevious, current, hasValue);
        foreach (var handler in handlers) handler(change, this);
    }
}
