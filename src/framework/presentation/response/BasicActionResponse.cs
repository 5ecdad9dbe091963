using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Presentation;

/// <summary>A payload with one value, which can be resolved by its own type, its base types and its interfaces.</summary>
public readonly record struct BasicActionResponse<T1>(T1 t1) : IVantrelWrapper
{
    public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null)
    {
        // An empty payload returns false, or throws an exception if the value isn't optional.
        if (identifier != null || t1 is not T found) return default(EmptyActionResponse).TryResolve(out result, optional);
        result = found;
        return true;
    }
}

/// <summary>A payload with two values. The first one of the requested type is returned.</summary>
public readonly record struct BasicActionResponse<T1, T2>(T1 t1, T2 t2) : IVantrelWrapper
{
    public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null) =>
        new BasicActionResponse<T1>(t1).TryResolve(out result, optional: true, identifier)
        || new BasicActionResponse<T2>(t2).TryResolve(out result, optional, identifier);
}

/// <summary>A payload with three values. The first one of the requested type is returned. Not used by the game.</summary>
public readonly record struct BasicActionResponse<T1, T2, T3>(T1 t1, T2 t2, T3 t3) : IVantrelWrapper
{
    public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null) =>
        new BasicActionResponse<T1, T2>(t1, t2).TryResolve(out result, optional: true, identifier)
        || new BasicActionResponse<T3>(t3).TryResolve(out result, optional, identifier);
}
