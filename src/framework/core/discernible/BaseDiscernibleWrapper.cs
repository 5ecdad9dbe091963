using System.Diagnostics.CodeAnalysis;

namespace Kestra.Vantrel.Util;

/// <summary>
/// A discernible whose value comes from another one that its owner may replace at any time, while listeners keep their
/// subscription. It stays subscribed to its source until it wraps another or none.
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

    /// <summary>The default value of its type while there is none.</summary>
    public TReported? Current => reportedValue;

    public IDiscernible<TObserved>? CurrentWrappedDiscernible { get; private set; }
    public IEqualityComparer<TReported> Comparer { get; }

    /// <summary>Follows another discernible from now on, or none.</summary>
    public void UpdateWrappedObservable(IDiscernible<TObserved>? toWrap = null) => UpdateWrappedObservable(toWrap, false);

    public bool TryGetCurrentValue([NotNullWhen(true)] out TReported? value)
    {
        value = hasReportedValue ? reportedValue : default;
        return hasReportedValue;
    }

    /// <param name="forceCheckValue">Checks the reported value even if that discernible is wrapped already.</param>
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

    /// <summary>Works out the value to report anew and raises a change if it or its presence differs.</summary>
    protected void CheckReportedValue()
    {
        bool had = hasReportedValue;
        var previous = reportedValue;
        hasReportedValue = TryGetReportedValue(out reportedValue, currentReporter);

        if (had == hasReportedValue && (!had || Comparer.Equals(previous, reportedValue))) return;
        ReportValueChanged(previous, had, reportedValue, hasReportedValue);
    }

    /// <summary>Chooses the discernible that supplies the reported value.</summary>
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

    void ReportValueChanged(TReported? prev, bool hadPrev, TReported? cur, bool hasCur)
    {
        OnValueChanged?.Invoke();
        var change = new DiscernibleChangedEvent<TReported>(prev, hadPrev, cur, hasCur);
        foreach (var handler in observableHandlers.Handlers) handler(change, this);
    }
}
