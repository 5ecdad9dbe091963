using System.Reflection;

namespace Vell.Engine;

/// <summary>
/// Calls that authors wire in a template: methods of its components. Each copy calls its own components. What listens only while the
/// game runs is an ordinary C# event.
/// </summary>
public sealed class AuthoredEvent
{
    [Authored] List<AuthoredCall> calls = [];

    /// <summary>A method of a component, not a lambda that captures something: it would reach the template instead of the copy.</summary>
    public AuthoredEvent Add(Action method)
    {
        calls.Add(AuthoredCall.To(method, null));
        return this;
    }

    /// <summary>The same with an argument that is authored too.</summary>
    public AuthoredEvent Add<T>(Action<T> method, T argument)
    {
        calls.Add(AuthoredCall.To(method, [argument]));
        return this;
    }

    public void Invoke()
    {
        for (int i = 0; i < calls.Count; i++) calls[i].Invoke();
    }
}

/// <summary>The same for methods that are given a value by the one who calls.</summary>
public class AuthoredEvent<T>
{
    [Authored] List<AuthoredCall> calls = [];

    /// <inheritdoc cref="AuthoredEvent.Add(Action)"/>
    public AuthoredEvent<T> Add(Action<T> method)
    {
        calls.Add(AuthoredCall.To(method, null));
        return this;
    }

    public void Invoke(T value)
    {
        for (int i = 0; i < calls.Count; i++) calls[i].Invoke(value);
    }
}

sealed class AuthoredCall
{
    [Authored] object? target;
    [Authored] MethodInfo method = null!;
    [Authored] object?[]? arguments;
    Delegate? bound;

    public static AuthoredCall To(Delegate method, object?[]? arguments)
    {
        if (method.Target is not (null or Component) && method.Target.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Length > 0)
            throw new AuthoringException("a template can't wire a lambda that captures something: its copies would all reach the template. Give it a method of a component");
        return new() { target = method.Target, method = method.Method, arguments = arguments };
    }

    public void Invoke()
    {
        if (!CanCall) return;
        if (arguments != null) method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        else Bind<Action>()();
    }

    public void Invoke<T>(T value)
    {
        if (CanCall) Bind<Action<T>>()(value);
    }

    bool CanCall => target == null || target.IsAlive();
    T Bind<T>() where T : Delegate => (T)(bound ??= method.CreateDelegate<T>(target));
}
