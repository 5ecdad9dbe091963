namespace Kestra.Vantrel.Util;

/// <summary>Maps the wrapped value and reports a default one while there is nothing to map.</summary>
public sealed class DiscernibleConverterWithDefault<TReported, TObserved>
    : DiscernibleConverter<TReported, TObserved>, IDiscernibleValue<TReported>
{
    HandlerList<DiscernibleChanged<TReported, IDiscernibleValue<TReported>>> observableHandlers;
    TReported defaultValue;

    public DiscernibleConverterWithDefault(
        TReported defaultValue, Func<TObserved, TReported>? mapperFunc, IDiscernible<TObserved>? toWrap = null,
        IEqualityComparer<TReported>? comparer = null) : base(mapperFunc, comparer)
    {
        this.defaultValue = defaultValue;
        UpdateWrappedObservableAndDefault(defaultValue, toWrap);
    }

    public DiscernibleConverterWithDefault(
        TReported defaultValue, Func<TObserved, IDiscernible<TReported>?>? mapperFunc, IDiscernible<TObserved>? toWrap = null,
        IEqualityComparer<TReported>? comparer = null) : base(mapperFunc, comparer)
    {
        this.defaultValue = defaultValue;
        UpdateWrappedObservableAndDefault(defaultValue, toWrap);
    }

    public new event DiscernibleChanged<TReported, IDiscernibleValue<TReported>>? OnObservableChanged
    {
        add => observableHandlers.Add(value);
        remove => observableHandlers.Remove(value);
    }

    public TReported Current => this.GetCurrentValue()!;

    public TReported DefaultValue
    {
        get => defaultValue;
        set
        {
            defaultValue = value;
            CheckReportedValue();
        }
    }

    /// <summary>With the default alone, wraps nothing from now on.</summary>
    public void UpdateWrappedObservableAndDefault(TReported newDefault, IDiscernible<TObserved>? toWrap = null)
    {
        defaultValue = newDefault;
        UpdateWrappedObservable(toWrap, true);
    }

    protected override bool TryGetReportedValue(out TReported? value, IDiscernible<TReported>? currentReporter)
    {
        if (!base.TryGetReportedValue(out value, currentReporter)) value = DefaultValue;
        return true;
    }

    protected override void AddChangeObserver(DiscernibleChanged<TReported, IDiscernible<TReported>>? value) =>
        observableHandlers.Add(value);

    protected override void RemoveChangeObserver(DiscernibleChanged<TReported, IDiscernible<TReported>>? value) =>
        observableHandlers.Remove(value);

    protected override void InvokeObservableChanged(DiscernibleChangedEvent<TReported> evt)
    {
        foreach (var handler in observableHandlers.Handlers) handler(evt, this);
    }
}
