/*
 * Names the wrapped discernible itself as the reporting one, so no conversion or intermediate
 * object is needed.
 */
namespace Kestra.Vantrel.Util;

/// <summary>Reports the wrapped discernible's value unchanged. Not used by the game.</summary>
public class DiscernibleWrapper<T> : BaseDiscernibleWrapper<T, T>
{
    public DiscernibleWrapper(IEqualityComparer<T>? comparer) : base(comparer) { }

    public DiscernibleWrapper(IDiscernible<T>? toWrap = null) : this(toWrap, null) { }

    /// <summary>
    /// Wrapping starts only after the base constructor has received the comparer.
    /// </summary>
    public DiscernibleWrapper(IDiscernible<T>? toWrap, IEqualityComparer<T>? comparer = null) : base(comparer) =>
        UpdateWrappedObservable(toWrap);

    protected override IDiscernible<T>? GetReportingObservable(IDiscernible<T> observed) => observed;
}
