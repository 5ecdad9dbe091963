namespace Kestra.Vantrel.Util;

/// <summary>True while the wrapped discernible has a value. Without a source from the start it has no value itself.</summary>
public sealed class DiscernibleValueExists<TObserved> : BaseDiscernibleWrapper<bool, TObserved>
{
    public DiscernibleValueExists(IDiscernible<TObserved>? toWrap = null) => UpdateWrappedObservable(toWrap);

    protected override IDiscernible<bool>? GetReportingObservable(IDiscernible<TObserved> observed) => null;

    protected override bool TryGetReportedValue(out bool value, IDiscernible<bool>? currentReporter)
    {
        value = CurrentWrappedDiscernible != null && CurrentWrappedDiscernible.HasCurrentValue();
        return true;
    }
}
