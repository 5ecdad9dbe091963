/*
 * Holds one handler call of an authored event. To builds it from a delegate and Read from a file's
 * value, and the events' Invoke methods then run it, with or without a value of their own. Its
 * authored fields are carried over when a template is copied, and a target inside the copied tree
 * is redirected to that component's copy.
 */
using System.Reflection;

namespace Vell.Engine;

/// <summary>A call of a component's method, with the argument that authors have set.</summary>
sealed class AuthoredCall
{
    [Authored] object? target;
    [Authored] MethodInfo method = null!;
    [Authored] object?[]? arguments;
    /// <summary>
    /// Not authored, so a copy starts with null and binds to its own target instead of the
    /// template's.
    /// </summary>
    Delegate? boundMethod;

    /// <param name="arguments">Null if the method takes none, or if the event passes its argument.</param>
    public static AuthoredCall To(Delegate method, object?[]? arguments)
    {
        // The target of a lambda is an object whose fields are the captured variables.
        if (method.Target is not (null or Component) && method.Target.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Length > 0)
            throw new AuthoringException("a lambda in a template can't capture variables, because it would change the template instead of its copies. Use a method of a component");
        return new() { target = method.Target, method = method.Method, arguments = arguments };
    }

    /// <param name="eventArgumentType">Null if the event passes nothing to its handlers.</param>
    public static AuthoredCall Read(in AuthoredValue value, Type? eventArgumentType)
    {
        if (!value.TryGet("target", out var targetValue) || !value.TryGet("method", out var methodName))
            throw new AuthoringException("a call needs a \"target\" and a \"method\"");
        // The target only leads to its object: the method may belong to another component there,
        // and the first match in component order wins.
        var sceneObject = targetValue.Read<Component>().Object;
        bool hasArgument = value.TryGet("argument", out var argument);
        foreach (var component in sceneObject.Components)
            foreach (var method in component.GetType().GetMethods().Where(method => method.Name == methodName.Text && method.ReturnType == typeof(void)))
            {
                var parameters = method.GetParameters();
                // An authored argument or an event value calls for exactly one parameter; with
                // neither, the method must take none.
                if (parameters.Length != (hasArgument || eventArgumentType != null ? 1 : 0)) continue;
                // The handler may declare a base class of what the event passes.
                if (eventArgumentType != null && !parameters[0].ParameterType.IsAssignableFrom(eventArgumentType)) continue;
                object?[]? arguments = hasArgument ? [ValueReaders.Of(parameters[0].ParameterType)(argument)] : null;
                return new() { target = component, method = method, arguments = arguments };
            }
        string argumentText = eventArgumentType != null ? $"a {eventArgumentType.Name}" : hasArgument ? "such an argument" : "no argument";
        throw new AuthoringException($"no component of the object '{sceneObject.Name}' has a method '{methodName.Text}' that takes {argumentText}");
    }

    public void Invoke()
    {
        if (!CanCall) return;
        // The argument's type is known only at run time, hence reflection. The flag lets a
        // handler's own exception through instead of a TargetInvocationException.
        if (arguments != null) method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        else Bind<Action>()();
    }

    public void Invoke<T>(T value)
    {
        if (CanCall) Bind<Action<T>>()(value);
    }

    /// <summary>
    /// A static method has no target that could have been destroyed.
    /// </summary>
    bool CanCall => target == null || target.IsAlive();
    /// <summary>
    /// The delegate is created once and then reused, so one call must keep being invoked with the
    /// same delegate type.
    /// </summary>
    T Bind<T>() where T : Delegate => (T)(boundMethod ??= method.CreateDelegate<T>(target));
}
