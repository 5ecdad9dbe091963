using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.Presentation;

/// <summary>Values by the exact type with which they were bound, and also by identifier if there are several of the same type.</summary>
public class ActionBindings
{
    public readonly record struct TypeAndIdentifier(Type Type, object? Identifier);

    readonly Dictionary<TypeAndIdentifier, object?> bindings;

    public ActionBindings() => bindings = [];

    public ActionBindings(ActionBindings other) => bindings = new(other.bindings);

    public IReadOnlyCollection<TypeAndIdentifier> CurrentBindings => bindings.Keys;

    public void SetBinding<T>(T obj, object? identifier = null) => bindings[new(typeof(T), identifier)] = obj;

    /// <summary>Returns false if there was no such binding.</summary>
    public bool ClearBinding<T>(object? identifier = null) => bindings.Remove(new(typeof(T), identifier));

    public bool TryGetBinding<T>([MaybeNullWhen(false)] out T result, object? identifier = null)
    {
        bool found = bindings.TryGetValue(new(typeof(T), identifier), out var value);
        result = found ? (T)value! : default;
        return found;
    }
}
