using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Presentation;

/// <summary>A payload whose values are looked up by type, and also by identifier if there are several of the same type.</summary>
public interface IVantrelWrapper
{
    /// <summary>Returns false if there is no such value. Unless the value is <paramref name="optional"/>, an exception may be thrown instead.</summary>
    bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null);
}
