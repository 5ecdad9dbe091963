namespace Kestra.Vantrel.Util;

/// <summary>Reports the wrapped discernible's object, null while there is none.</summary>
public sealed class DiscernibleClassWrapper<T> : BaseDiscernibleWrapper<T, T>, IDiscernibleValue<T> where T : class
{
    HandlerList<DiscernibleChanged<T, IDiscernibleValue<T>>> observableHandlers;

    public DiscernibleClassWrapper(IDiscernible<T>? toWrap = null, IEqualityComparer<T>? comparer = null) : base(comparer) =>
        UpdateWrappedObservable(toWrap);

    public new event DiscernibleChanged<T, IDiscernibleValue<T>>? OnObservableChanged
    {
        add => observableHandlers.Add(value);
        remove => observableHandlers.Remove(value);
    }

    public T? Current => this.GetCurrentValue();

    protected override IDiscernible<T>? GetReportingObservable(IDiscernible<T> observed) => observed;

    protected override void AddChangeObserver(DiscernibleChanged<T, IDiscernible<T>>? value) => observableHandlers.Add(value);
    protected override void RemoveChangeObserver(DiscernibleChanged<T, IDiscernible<T>>? value) => observableHandlers.Remove(value);

    protected override void InvokeObservableChanged(DiscernibleChangedEvent<T> evt)
    {
        foreach (var handler in observableHandlers.Handlers) handler(evt, this);
    }
}
