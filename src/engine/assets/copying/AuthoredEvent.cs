namespace Vell.Engine;

/// <summary>
/// Calls that authors wire in a template: methods of its components. Each copy calls its own components. What listens only while the
/// game runs is an ordinary C# event. Files write [{"target": "Door", "method": "Open"}, ...], with an "argument" if the method takes one.
/// </summary>
public sealed class AuthoredEvent : AuthoredCalls
{
    /// <summary>A method of a component, not a lambda that captures something: it would reach the template instead of the copy.</summary>
    public AuthoredEvent Add(Action method)
    {
        Calls.Add(AuthoredCall.To(method, null));
        return this;
    }

    /// <summary>The same with an argument that is authored too.</summary>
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

/// <summary>The same for methods that are given a value by the one who calls.</summary>
public class AuthoredEvent<T> : AuthoredCalls
{
    internal override Type? PassedType => typeof(T);

    /// <inheritdoc cref="AuthoredEvent.Add(Action)"/>
    public AuthoredEvent<T> Add(Action<T> method)
    {
        Calls.Add(AuthoredCall.To(method, null));
        return this;
    }

    public void Invoke(T value)
    {
        for (int i = 0; i < Calls.Count; i++) Calls[i].Invoke(value);
    }
}

/// <summary>What both kinds of authored events have in common.</summary>
public abstract class AuthoredCalls
{
    [Authored] internal List<AuthoredCall> Calls = [];

    private protected AuthoredCalls() { }

    /// <summary>The type of the value that comes with each call.</summary>
    internal virtual Type? PassedType => null;

    internal void Read(in AuthoredValue value)
    {
        foreach (var call in value.Read<AuthoredValue[]>()) Calls.Add(AuthoredCall.Read(call, PassedType));
    }
}
