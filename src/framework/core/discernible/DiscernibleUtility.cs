using R3;

namespace Kestra.Vantrel.Util;

public static class DiscernibleUtility
{
    static DiscernibleUtility() => ObservableSystem.RegisterUnhandledExceptionHandler(static error => Log.Current.Exception(error));

    public static bool HasCurrentValue<T>(this IDiscernible<T> discernible) => discernible.TryGetCurrentValue(out _);

    /// <summary>Returns the current value, or the type's default value if there is none.</summary>
    public static T? GetCurrentValue<T>(this IDiscernible<T> discernible) =>
        discernible.TryGetCurrentValue(out var value) ? value : default;

    /// <summary>Observers receive the current value, if there is one, and then the new value after each change.</summary>
    public static ReadOnlyReactiveProperty<T?> ToReadOnlyReactiveProperty<T>(this IDiscernible<T> discernible) =>
        new DiscernibleReactiveProperty<T>(discernible);

    /// <inheritdoc cref="ToReadOnlyReactiveProperty"/>
    public static Observable<T?> ToObservable<T>(this IDiscernible<T> discernible) => discernible.ToReadOnlyReactiveProperty();

    /// <summary>Returns a comparer with a tolerance for points and rotations. Other types are compared exactly.</summary>
    public static IEqualityComparer<T> GetDefaultComparer<T>()
    {
        if (typeof(T) == typeof(Vector3)) return (IEqualityComparer<T>)new Vector3Comparer();
        if (typeof(T) == typeof(Quaternion)) return (IEqualityComparer<T>)new QuaternionComparer();
        if (typeof(T) == typeof(Rect)) return (IEqualityComparer<T>)new RectComparer();
        return EqualityComparer<T>.Default;
    }

    /// <summary>Reads directly from the discernible, so only its subscriptions have to be disposed.</summary>
    sealed class DiscernibleReactiveProperty<T>(IDiscernible<T> discernible) : ReadOnlyReactiveProperty<T?>
    {
        public override T? CurrentValue => discernible.GetCurrentValue();

        public override void Dispose() { }

        protected override IDisposable SubscribeCore(Observer<T?> observer)
        {
            if (discernible.TryGetCurrentValue(out var value)) observer.OnNext(value);
            DiscernibleChanged<T, IDiscernible<T>> forward = (change, _) => observer.OnNext(change.NewValue);
            discernible.OnObservableChanged += forward;
            return Disposable.Create(() => discernible.OnObservableChanged -= forward);
        }
    }
}
