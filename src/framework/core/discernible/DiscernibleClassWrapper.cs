namespace Kestra.Vantrel.Util;

/// <summary>Reports the wrapped discernible's object, null while there is none. Not used by the game.</summary>
public sealed class DiscernibleClassWrapper<T>(IDiscernible<T>? toWrap = null, IEqualityComparer<T>? comparer = null)
    : DiscernibleWrapper<T>(toWrap, comparer) where T : class;
