using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Presentation;

/// <summary>Lays bindings over another payload, whose values of the same type they hide.</summary>
public class CompoundActionResponse(IVantrelWrapper? baseWrapper, ActionBindings? bindings) : IVantrelWrapper
{
    public IVantrelWrapper? BaseWrapper { get; set; } = baseWrapper;
    public ActionBindings? ActionBindings { get; set; } = bindings;

    public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null)
    {
        if (ActionBindings != null && ActionBindings.TryGetBinding(out result, identifier)) return true;
        return (BaseWrapper ?? default(EmptyActionResponse)).TryResolve(out result, optional, identifier);
    }
}
