namespace Kestra.Vantrel.Util;

/// <summary>Converts the wrapped value. Reports a default value if there is nothing to convert.</summary>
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

    /// <summary>Sets the default value and the wrapped discernible. If only the default is given, nothing is wrapped from now on.</summary>
    public void UpdateWrappedObservableAndDefault(TReported newDefault, IDiscernible<TObserved>? toWrap = null)
    {
        defaultValue = newDefault;
        UpdateWrappedObservable(toWrap, forceCheckValue: true);
    }

    protected override bool TryGetReportedValue(out TReported? value, IDiscernible<TReported>? currentReporter)
    {
        if (!base.TryGetReportedValue(out value, currentReporter)) value = DefaultValue;
        return true;
    }
}
