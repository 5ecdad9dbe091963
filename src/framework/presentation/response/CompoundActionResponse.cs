using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Presentation;

/// <summary>Adds bindings to another payload. They hide the payload's own values of the same types.</summary>
public class CompoundActionResponse(IVantrelWrapper? baseWrapper, ActionBindings? bindings) : IVantrelWrapper
{
    public IVantrelWrapper? BaseWrapper { get; set; } = baseWrapper;
    public ActionBindings? ActionBindings { get; set; } = bindings;

    public bool TryResolve<T>([MaybeNullWhen(false)] out T result, bool optional = false, object? identifier = null)
    {
        if (ActionBindings != null && ActionBindings.TryGetBinding(out result, identifier)) return true;
        // Without a payload, this returns false, or throws an exception if the value isn't optional.
        return (BaseWrapper ?? default(EmptyActionResponse)).TryResolve(out result, optional, identifier);
    }
}
