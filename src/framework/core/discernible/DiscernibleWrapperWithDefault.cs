namespace Kestra.Vantrel.Util;

/// <summary>Reports the wrapped discernible's value, or a default one while there is none.</summary>
public sealed class DiscernibleWrapperWithDefault<T>(T defaultValue, IDiscernible<T>? toWrap = null, IEqualityComparer<T>? comparer = null)
    : DiscernibleConverterWithDefault<T, T>(defaultValue, static value => value, toWrap, comparer);
