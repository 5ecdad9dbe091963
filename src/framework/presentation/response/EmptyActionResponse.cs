/*
 * Fails each lookup in one shared way, to which other payloads hand over values they lack: false
 * if optional, otherwise an exception.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Presentation;

/// <summary>A payload without any values.</summary>
public readonly record struct EmptyActionResponse : IVantrelWrapper
{
    public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null)
    {
        if (!optional) throw new InvalidOperationException($"Could not resolve object of type '{typeof(T).FullName}'");
        result = default;
        return false;
    }
}
