namespace Kestra.Vantrel.Util;

/// <summary>
/// Converts the wrapped value to another value, or to another discernible, whose value is then reported. The mapping function runs on every
/// check, so it must be cheap and free of side effects. "Observable" in the names of members also means a discernible.
/// </summary>
public class DiscernibleConverter<TReported, TObserved> : BaseDiscernibleWrapper<TReported, TObserved>
{
    readonly Func<TObserved, IDiscernible<TReported>?>? observableMapper;
    readonly Func<TObserved, TReported>? valueMapper;

    public DiscernibleConverter(Func<TObserved, IDiscernible<TReported>?>? mapperFunc, IEqualityComparer<TReported>? comparer = null)
        : base(comparer) => observableMapper = mapperFunc;

    public DiscernibleConverter(
        Func<TObserved, IDiscernible<TReported>?>? mapperFunc, IDiscernible<TObserved>? toWrap, IEqualityComparer<TReported>? comparer = null)
        : this(mapperFunc, comparer) => UpdateWrappedObservable(toWrap);

    public DiscernibleConverter(Func<TObserved, TReported>? mapperFunc, IEqualityComparer<TReported>? comparer = null)
        : base(comparer) => valueMapper = mapperFunc;

    public DiscernibleConverter(
        Func<TObserved, TReported>? mapperFunc, IDiscernible<TObserved>? toWrap, IEqualityComparer<TReported>? comparer = null)
        : this(mapperFunc, comparer) => UpdateWrappedObservable(toWrap);

    protected override IDiscernible<TReported>? GetReportingObservable(IDiscernible<TObserved> observed) =>
        observableMapper != null && observed.TryGetCurrentValue(out var value) ? observableMapper(value) : null;

    protected override bool TryGetReportedValue(out TReported? value, IDiscernible<TReported>? reporter)
    {
        if (valueMapper == null) return base.TryGetReportedValue(out value, reporter);

        value = default;
        if (CurrentWrappedDiscernible == null || !CurrentWrappedDiscernible.TryGetCurrentValue(out var observed)) return false;
        value = valueMapper(observed);
        return true;
    }
}
