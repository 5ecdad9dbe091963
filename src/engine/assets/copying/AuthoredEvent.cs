namespace Vell.Engine;

/// <summary>
/// An event whose handlers are wired in a template. They are methods of the template's components, and each copy calls those of its own.
/// For handlers that are only added while the game runs, use an ordinary C# event. Files write [{"target": "Door", "method": "Open"}, ...],
/// with an "argument" if the method takes one.
/// </summary>
public sealed class AuthoredEvent : AuthoredCalls
{
    /// <summary>
    /// Adds a method of a component. A lambda that captures something isn't allowed: it would call the template instead of the copy.
    /// </summary>
    public AuthoredEvent Add(Action method)
    {
        Calls.Add(AuthoredCall.To(method, arguments: null));
        return this;
    }

    /// <summary>Adds a method that is called with an authored argument.</summary>
    public AuthoredEvent Add<T>(Action<T> method, T argument)
    {
        Calls.Add(AuthoredCall.To(method, [argument]));
        return this;
    }

    public void Invoke()
    {
        for (int i = 0; i < Calls.Count; i++) Calls[i].Invoke();
    }
}

/// <summary>An authored event that passes a value from the caller to its handlers.</summary>
public class AuthoredEvent<T> : AuthoredCalls
{
    internal override Type? EventArgumentType => typeof(T);

    /// <inheritdoc cref="AuthoredEvent.Add(Action)"/>
    public AuthoredEvent<T> Add(Action<T> method)
    {
        Calls.Add(AuthoredCall.To(method, arguments: null));
        return this;
    }

    public void Invoke(T value)
    {
        for (int i = 0; i < Calls.Count; i++) Calls[i].Invoke(value);
    }
}

/// <summary>Base class of the authored events: a list of calls that authors can set.</summary>
public abstract class AuthoredCalls
{
    [Authored] internal List<AuthoredCall> Calls = [];

    private protected AuthoredCalls() { }

    /// <summary>The type of the value that is passed to the handlers; null if there is none.</summary>
    internal virtual Type? EventArgumentType => null;

    internal void Read(in AuthoredValue value)
    {
        foreach (var call in value.Read<AuthoredValue[]>()) Calls.Add(AuthoredCall.Read(call, EventArgumentType));
    }
}
