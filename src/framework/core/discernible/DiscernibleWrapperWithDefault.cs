namespace Kestra.Vantrel.Util;

/// <summary>Reports the wrapped discernible's value, or a default one while there is none.</summary>
public sealed class DiscernibleWrapperWithDefault<T> : DiscernibleWrapper<T>, IDiscernibleValue<T>
{
    HandlerList<DiscernibleChanged<T, IDiscernibleValue<T>>> observableHandlers;
    T defaultValue;

    public DiscernibleWrapperWithDefault(T defaultValue, IDiscernible<T>? toWrap = null, IEqualityComparer<T>? comparer = null)
        : base(comparer)
    {
        this.defaultValue = defaultValue;
        UpdateWrappedObservableAndDefault(defaultValue, toWrap);
    }

    public new event DiscernibleChanged<T, IDiscernibleValue<T>>? OnObservableChanged
    {
        add => observableHandlers.Add(value);
        remove => observableHandlers.Remove(value);
    }

    public T Current => this.GetCurrentValue()!;

    public T DefaultValue
    {
        get => defaultValue;
        set
        {
            defaultValue = value;
            CheckReportedValue();
        }
    }

    /// <summary>With the default alone, wraps nothing from now on.</summary>
    public void UpdateWrappedObservableAndDefault(T newDefault, IDiscernible<T>? toWrap = null)
    {
        defaultValue = newDefault;
        UpdateWrappedObservable(toWrap, true);
    }

    protected override bool TryGetReportedValue(out T? value, IDiscernible<T>? currentReporter)
    {
        if (!base.TryGetReportedValue(out value, currentReporter)) value = DefaultValue;
        return true;
    }

    protected override void AddChangeObserver(DiscernibleChanged<T, IDiscernible<T>>? value) => observableHandlers.Add(value);
    protected override void RemoveChangeObserver(DiscernibleChanged<T, IDiscernible<T>>? value) => observableHandlers.Remove(value);

    protected override void InvokeObservableChanged(DiscernibleChangedEvent<T> evt)
    {
        foreach (var handler in observableHandlers.Handlers) handler(evt, this);
    }
}
