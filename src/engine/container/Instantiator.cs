namespace Vell.Engine;

/// <summary>
/// A service that creates objects and injects them from its container. Extra arguments take precedence: each goes to the first parameter or
/// member of a matching type. New scene objects are placed in the container's scene unless a parent is given. Everything is injected before
/// the first callback.
/// </summary>
public sealed class Instantiator
{
    readonly Container container;

    internal Instantiator(Container container) => this.container = container;

    /// <summary>Constructs a class; a component class is added to a new scene object.</summary>
    public T Create<T>(params ReadOnlySpan<object?> arguments) where T : class => (T)Create(typeof(T), arguments);

    public object Create(Type type, params ReadOnlySpan<object?> arguments) => typeof(Component).IsAssignableFrom(type)
        ? MakeComponent(type, sceneObject: null, name: null, injection: default, arguments)
        : Make(type, injection: default, arguments);

    /// <summary>Creates an empty object. Below a UI rectangle it has a UI rectangle, too.</summary>
    public SceneObject CreateObject(string name, Transform? parent = null)
    {
        var created = NewObject(name, parent);
        Place(created, parent);
        return created;
    }

    public T AddComponent<T>(SceneObject to, params ReadOnlySpan<object?> arguments) where T : Component =>
        (T)MakeComponent(typeof(T), to, name: null, injection: default, arguments);

    /// <summary>Copies a template or any other object.</summary>
    public SceneObject Copy(SceneObject template, Transform? parent = null) =>
        (SceneObject)MakeCopy(typeof(SceneObject), template, parent, injection: default, []);

    public SceneObject Copy(string path, Transform? parent = null) => Copy(container.Resources.Load<SceneObject>(path), parent);

    /// <summary>Copies the whole object of a component and returns the component's copy, which receives the extra arguments.</summary>
    public T Copy<T>(T template, Transform? parent = null, params ReadOnlySpan<object?> extra) where T : Component
    {
        var arguments = Arguments.Rent(extra);
        var copy = Copier.Copy(template);
        PlaceAndInject(copy.Object, copy, parent, arguments);
        arguments.Return();
        return copy;
    }

    /// <summary>Copies a template and returns the copy's first component of the class or interface, which receives the extra arguments.</summary>
    public T Copy<T>(SceneObject template, Transform? parent = null, params ReadOnlySpan<object?> arguments) where T : class =>
        (T)MakeCopy(typeof(T), template, parent, injection: default, arguments);

    public T Copy<T>(string path, Transform? parent = null, params ReadOnlySpan<object?> arguments) where T : class =>
        (T)MakeCopy(typeof(T), container.Resources.Load<SceneObject>(path), parent, injection: default, arguments);

    /// <summary>
    /// Copies a template and gives the copy its own context, with the bindings of <paramref name="install"/> and then those of the template's
    /// installers. Returns the object that this context binds to the class, or else the copy's first such component.
    /// </summary>
    public T CopyWithContext<T>(SceneObject template, Transform? parent = null, Action<Container>? install = null) where T : class =>
        (T)CopyWithContext(typeof(T), template, parent, install);

    /// <summary>Constructs an object and injects its members.</summary>
    internal object Make(Type type, in Injection injection, ReadOnlySpan<object?> extra)
    {
        var arguments = Arguments.Rent(extra);
        var created = Make(type, injection, arguments);
        arguments.Return();
        return created;
    }

    internal object Make(Type type, in Injection injection, Arguments arguments)
    {
        var created = container.Construct(type, arguments, injection.Object);
        injection.Binding?.KeepInstanceForCycles(created);
        container.InjectMembers(created, arguments, injection.Object);
        arguments.CheckAllTaken(type);
        if (injection.Binding is { IsSingle: true } && created is IDisposable disposable) container.Own(disposable);
        return created;
    }

    internal Component MakeComponent(Type type, SceneObject? sceneObject, string? name, in Injection injection, ReadOnlySpan<object?> extra)
    {
        var arguments = Arguments.Rent(extra);
        var component = MakeComponent(type, sceneObject, name, injection, arguments);
        arguments.Return();
        return component;
    }

    internal Component MakeComponent(Type type, SceneObject? sceneObject, string? name, in Injection injection, Arguments arguments)
    {
        if (sceneObject != null) return Attach(type, sceneObject, injection, arguments);
        var created = NewObject(name ?? type.Name, parent: null);
        created.SetActive(false);
        Place(created, parent: null);
        try
        {
            var component = Attach(type, created, injection, arguments);
            created.SetActive(true);
            return component;
        }
        catch
        {
            created.DestroyNow();
            throw;
        }
    }

    internal object MakeCopy(Type type, SceneObject template, Transform? parent, in Injection injection, ReadOnlySpan<object?> extra)
    {
        var arguments = Arguments.Rent(extra);
        var result = MakeCopy(type, template, parent, injection, arguments);
        arguments.Return();
        return result;
    }

    /// <param name="activate">False leaves the copy inactive, for example for a pool.</param>
    internal object MakeCopy(
        Type type, SceneObject template, Transform? parent, in Injection injection, Arguments arguments, bool activate = true)
    {
        var copy = Copier.Copy(template);
        var result = FindIn(copy, type) ?? throw new ContainerException($"The template '{template.Name}' has no {type.Readable()}");
        injection.Binding?.KeepInstanceForCycles(result);
        PlaceAndInject(copy, result, parent, arguments, activate);
        return result;
    }

    /// <summary>Places the copy first, so that look-ups reach its parents, then injects it. It is inactive meanwhile.</summary>
    void PlaceAndInject(SceneObject copy, object result, Transform? parent, Arguments arguments, bool activate = true)
    {
        bool isActive = copy.IsActive;
        copy.SetActive(false);
        Place(copy, parent);
        try
        {
            container.InjectTree(copy, result as Component, arguments);
            arguments.CheckAllTaken(result.GetType());
        }
        catch
        {
            copy.DestroyNow();
            throw;
        }
        if (activate) copy.SetActive(isActive);
    }

    internal object CopyWithContext(Type type, SceneObject template, Transform? parent, Action<Container>? install, bool activate = true)
    {
        var copy = Copier.Copy(template);
        bool isActive = copy.IsActive;
        copy.SetActive(false);
        Place(copy, parent);
        try
        {
            var context = copy.Get<ObjectContext>() ?? copy.Add<ObjectContext>();
            context.Run(container, install);
            var result = context.Container!.HasOwnBinding(type) ? context.Container.Get(new(context.Container, type)) : FindIn(copy, type);
            if (result == null)
                throw new ContainerException($"The template '{template.Name}' has no {type.Readable()}, and its installers bind none");
            if (activate) copy.SetActive(isActive);
            return result;
        }
        catch
        {
            copy.DestroyNow();
            throw;
        }
    }

    Component Attach(Type type, SceneObject sceneObject, in Injection injection, Arguments arguments)
    {
        var component = (Component)container.Construct(type, arguments, sceneObject);
        sceneObject.Attach(component);
        injection.Binding?.KeepInstanceForCycles(component);
        try
        {
            container.InjectMembers(component, arguments, sceneObject);
            arguments.CheckAllTaken(type);
        }
        catch
        {
            component.DestroyNow();
            throw;
        }
        component.Refresh();
        return component;
    }

    SceneObject NewObject(string name, Transform? parent) => new(name, isRect: (parent ?? container.DefaultParent) is UIRect);

    void Place(SceneObject created, Transform? parent)
    {
        if ((parent ?? container.DefaultParent) is { IsDestroyed: false } effectiveParent) created.Transform.SetParent(effectiveParent, keepWorldPlace: false);
        else container.FindScene().Add(created);
    }

    internal static object? FindIn(SceneObject sceneObject, Type type)
    {
        if (type == typeof(SceneObject)) return sceneObject;
        if (type.IsInstanceOfType(sceneObject.Transform)) return sceneObject.Transform;
        for (int i = 0; i < sceneObject.Components.Count; i++)
            if (type.IsInstanceOfType(sceneObject.Components[i])) return sceneObject.Components[i];
        for (int i = 0; i < sceneObject.Transform.ChildCount; i++)
            if (FindIn(sceneObject.Transform[i].Object, type) is { } found) return found;
        return null;
    }
}
