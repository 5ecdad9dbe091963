using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Presentation;

/// <summary>A payload that is asked for what it holds by type, and by identifier where it holds several of one type.</summary>
public interface IVantrelWrapper
{
    /// <summary>Unless it is <paramref name="optional"/>, something missing may be an error.</summary>
    bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null);
}
