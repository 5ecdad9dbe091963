namespace Kestra.Vantrel.Util;

/// <summary>True while the wrapped discernible has a value. Without a source from the start it has no value itself.</summary>
public sealed class DiscernibleValueExists<TObserved> : BaseDiscernibleWrapper<bool, TObserved>, IDiscernibleValue<bool>
{
    HandlerList<DiscernibleChanged<bool, IDiscernibleValue<bool>>> observableHandlers;

    public DiscernibleValueExists(IDiscernible<TObserved>? toWrap = null) => UpdateWrappedObservable(toWrap);

    public new event DiscernibleChanged<bool, IDiscernibleValue<bool>>? OnObservableChanged
    {
        add => observableHandlers.Add(value);
        remove => observableHandlers.Remove(value);
    }

    public bool Current => this.GetCurrentValue();

    protected override IDiscernible<bool>? GetReportingObservable(IDiscernible<TObserved> observed) => null;

    protected override bool TryGetReportedValue(out bool value, IDiscernible<bool>? currentReporter)
    {
        value = CurrentWrappedDiscernible != null && CurrentWrappedDiscernible.HasCurrentValue();
        return true;
    }

    protected override void AddChangeObserver(DiscernibleChanged<bool, IDiscernible<bool>>? value) => observableHandlers.Add(value);
    protected override void RemoveChangeObserver(DiscernibleChanged<bool, IDiscernible<bool>>? value) => observableHandlers.Remove(value);

    protected override void InvokeObservableChanged(DiscernibleChangedEvent<bool> evt)
    {
        foreach (var handler in observableHandlers.Handlers) handler(evt, this);
    }
}
