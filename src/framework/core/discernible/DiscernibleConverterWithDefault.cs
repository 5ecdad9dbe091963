namespace Kestra.Vantrel.Util;

/// <summary>Maps the wrapped value and reports a default one while there is nothing to map.</summary>
public class DiscernibleConverterWithDefault<TReported, TObserved> : DiscernibleConverter<TReported, TObserved>
{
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

    public new TReported Current => base.Current!;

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
}
