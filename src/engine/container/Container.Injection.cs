namespace Vell.Engine;

// Dependency injection into objects.
public sealed partial class Container
{
    /// <summary>Injects the marked members of an object that was created elsewhere.</summary>
    public void Inject(object target, params ReadOnlySpan<object?> extra)
    {
        var arguments = Arguments.Rent(extra);
        InjectMembers(target, arguments, target is Component { IsAttached: true } component ? component.Object : null);
        arguments.CheckAllTaken(target.GetType());
        arguments.Return();
    }

    /// <summary>Injects the components of an object and of everything below it, and runs the object contexts on the way.</summary>
    public void InjectTree(SceneObject root) => InjectTree(root, argumentReceiver: null, Arguments.None);

    internal void InjectTree(SceneObject root, Component? argumentReceiver, Arguments arguments)
    {
        for (int i = 0; i < root.Components.Count; i++)
        {
            if (root.Components[i] is not ObjectContext { HasRun: false } context) continue;
            // The context injects the whole tree itself.
            context.Run(this, install: null, argumentReceiver, arguments);
            return;
        }
        for (int i = 0; i < root.Components.Count; i++)
        {
            var component = root.Components[i];
            InjectMembers(component, component == argumentReceiver ? arguments : Arguments.None, root);
        }
        for (int i = 0; i < root.Transform.ChildCount; i++) InjectTree(root.Transform[i].Object, argumentReceiver, arguments);
    }

    /// <param name="nearestObject">The target's scene object. For a plain class, that of the component for which it is created, or null.</param>
    internal void InjectMembers(object target, Arguments arguments, SceneObject? nearestObject)
    {
        var type = target.GetType();
        var plan = InjectPlan.Of(type);
        if (plan.IsEmpty) return;
        RequestPath.Push(type);
        try
        {
            foreach (var member in plan.Members)
                if (TryGetValue(member, type, target, arguments, nearestObject, out var value)) member.Set(target, value);
            foreach (var method in plan.Methods)
            {
                var values = new ArgumentValues();
                var span = GetValues(method.Parameters, type, target, arguments, nearestObject, ref values);
                method.Invoker.Invoke(target, span);
            }
        }
        finally
        {
            RequestPath.Pop();
        }
    }

    /// <summary>Calls the constructor with its arguments, but doesn't inject the members.</summary>
    internal object Construct(Type type, Arguments arguments, SceneObject? nearestObject)
    {
        var constructor = InjectPlan.Of(type).GetConstructor();
        RequestPath.Push(type);
        try
        {
            var values = new ArgumentValues();
            return constructor.Invoker.Invoke(GetValues(constructor.Parameters, type, target: null, arguments, nearestObject, ref values));
        }
        finally
        {
            RequestPath.Pop();
        }
    }

    bool TryGetValue(InjectPoint point, Type receiverType, object? receiver, Arguments arguments, SceneObject? nearestObject, out object? value)
    {
        if (arguments.Count > 0 && arguments.TryTake(point.Type, out value)) return true;
        value = Get(new(this, point.Type, point.Id, receiverType, receiver, nearestObject, point.Name), point.IsOptional);
        return value != null;
    }

    Span<object?> GetValues(
        InjectPoint[] parameters, Type type, object? target, Arguments arguments, SceneObject? nearestObject, ref ArgumentValues values)
    {
        Span<object?> all = parameters.Length <= ArgumentValues.Length ? values : new object?[parameters.Length];
        for (int i = 0; i < parameters.Length; i++)
            all[i] = TryGetValue(parameters[i], type, target, arguments, nearestObject, out var value) ? value : parameters[i].Default;
        return all[..parameters.Length];
    }
}

/// <summary>Space on the stack for the arguments of a constructor or method.</summary>
[System.Runtime.CompilerServices.InlineArray(Length)]
struct ArgumentValues
{
    public const int Length = 16;
    object? first;
}
