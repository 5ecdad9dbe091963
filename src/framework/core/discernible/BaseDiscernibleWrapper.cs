using System.Diagnostics.CodeAnalysis;

namespace Kestra.Vantrel.Util;

/// <summary>
/// An observable value that is taken from another one. The owner can replace this source at any time, and listeners remain subscribed.
/// The wrapper remains subscribed to its source until another one, or none, is wrapped.
/// </summary>
public abstract class BaseDiscernibleWrapper<TReported, TObserved> : IDiscernibleValue<TReported>
{
    HandlerList<DiscernibleChanged<TReported, IDiscernibleValue<TReported>>> observableHandlers;
    IDiscernible<TReported>? currentReporter;
    bool hasReportedValue;
    TReported? reportedValue;

    protected BaseDiscernibleWrapper(IEqualityComparer<TReported>? comparer = null) =>
        Comparer = comparer ?? DiscernibleUtility.GetDefaultComparer<TReported>();

    public event Action? OnValueChanged;

    public event DiscernibleChanged<TReported, IDiscernibleValue<TReported>>? OnObservableChanged
    {
        add => observableHandlers.Add(value);
        remove => observableHandlers.Remove(value);
    }

    event DiscernibleChanged<TReported, IDiscernible<TReported>>? IDiscernible<TReported>.OnObservableChanged
    {
        add => observableHandlers.Add(value);
        remove => observableHandlers.Remove(value);
    }

    /// <summary>The type's default value if there is no value.</summary>
    public TReported? Current => reportedValue;

    public IDiscernible<TObserved>? CurrentWrappedDiscernible { get; private set; }
    public IEqualityComparer<TReported> Comparer { get; }

    /// <summary>Wraps another discernible from now on, or none if null.</summary>
    public void UpdateWrappedObservable(IDiscernible<TObserved>? toWrap = null) => UpdateWrappedObservable(toWrap, forceCheckValue: false);

    public bool TryGetCurrentValue([NotNullWhen(true)] out TReported? value)
    {
        value = hasReportedValue ? reportedValue : default;
        return hasReportedValue;
    }

    /// <param name="forceCheckValue">Whether to check the reported value even if that discernible is already wrapped.</param>
    protected void UpdateWrappedObservable(IDiscernible<TObserved>? toWrap, bool forceCheckValue)
    {
        if (ReferenceEquals(toWrap, CurrentWrappedDiscernible))
        {
            if (forceCheckValue) CheckReportedValue();
            return;
        }

        if (CurrentWrappedDiscernible != null) CurrentWrappedDiscernible.OnValueChanged -= OnWrappedObservableValueChanged;
        CurrentWrappedDiscernible = toWrap;
        if (toWrap != null) toWrap.OnValueChanged += OnWrappedObservableValueChanged;
        OnWrappedObservableValueChanged();
    }

    /// <summary>Updates the reported value, and raises the events if it has changed, appeared or disappeared.</summary>
    protected void CheckReportedValue()
    {
        bool hadValue = hasReportedValue;
        var previous = reportedValue;
        hasReportedValue = TryGetReportedValue(out reportedValue, currentReporter);

        if (hadValue == hasReportedValue && (!hadValue || Comparer.Equals(previous, reportedValue))) return;
        ReportValueChanged(previous, hadValue, reportedValue, hasReportedValue);
    }

    /// <summary>
    /// Returns the discernible whose value is reported, called the reporter. Null if <see cref="TryGetReportedValue"/> calculates the value itself.
    /// </summary>
    protected abstract IDiscernible<TReported>? GetReportingObservable(IDiscernible<TObserved> observed);

    protected virtual bool TryGetReportedValue(out TReported? value, IDiscernible<TReported>? reporter)
    {
        value = default;
        return reporter != null && reporter.TryGetCurrentValue(out value);
    }

    void OnWrappedObservableValueChanged()
    {
        var reporter = CurrentWrappedDiscernible == null ? null : GetReportingObservable(CurrentWrappedDiscernible);
        if (!ReferenceEquals(reporter, currentReporter))
        {
            if (currentReporter != null) currentReporter.OnValueChanged -= CheckReportedValue;
            currentReporter = reporter;
            if (reporter != null) reporter.OnValueChanged += CheckReportedValue;
        }
        CheckReportedValue();
    }

    void ReportValueChanged(TReported? previous, bool hadPrevious, TReported? current, bool hasCurrent)
    {
        OnValueChanged?.Invoke();
        var change = new DiscernibleChangedEvent<TReported>(previous, hadPrevious, current, hasCurrent);
        foreach (var handler in observableHandlers.Handlers) handler(change, this);
    }
}
