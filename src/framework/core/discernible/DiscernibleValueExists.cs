namespace Kestra.Vantrel.Util;

/// <summary>Whether the wrapped discernible has a value. This has no value itself until something has been wrapped. Not used by the game.</summary>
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
