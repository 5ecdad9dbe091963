namespace Vell.Engine;

/// <summary>
/// Makes objects and fills them from its container. Extra arguments go first, each to the first place of a matching type. New scene
/// objects live in the container's scene unless a parent says otherwise; all is filled before the first callback.
/// </summary>
public sealed class Instantiator
{
    readonly Container container;

    internal Instantiator(Container container) => this.container = container;

    /// <summary>Constructs a class; a component class is added to a new scene object.</summary>
    public T Create<T>(params ReadOnlySpan<object?> arguments) where T : class => (T)Create(typeof(T), arguments);

    public object Create(Type type, params ReadOnlySpan<object?> arguments) => typeof(Component).IsAssignableFrom(type)
        ? MakeComponent(type, null, null, default, arguments)
        : Make(type, default, arguments);

    /// <summary>An empty object; below a rectangle it is a rectangle too.</summary>
    public SceneObject CreateObject(string name, Transform? parent = null)
    {
        var created = NewObject(name, parent);
        Place(created, parent);
        return created;
    }

    public T AddComponent<T>(SceneObject to, params ReadOnlySpan<object?> arguments) where T : Component =>
        (T)MakeComponent(typeof(T), to, null, default, arguments);

    /// <summary>A copy of a template or of any object.</summary>
    public SceneObject Copy(SceneObject template, Transform? parent = null) =>
        (SceneObject)MakeCopy(typeof(SceneObject), template, parent, default, []);

    public SceneObject Copy(string path, Transform? parent = null) => Copy(container.Resources.Load<SceneObject>(path), parent);

    /// <summary>This component's counterpart on a copy of its whole object; the extra arguments are for that component.</summary>
    public T Copy<T>(T template, Transform? parent = null, params ReadOnlySpan<object?> extra) where T : Component
    {
        var arguments = Arguments.Rent(extra);
        var copy = Copier.Copy(template);
        Finish(copy.Object, copy, parent, arguments);
        arguments.Return();
        return copy;
    }

    /// <summary>The first component of the class or interface on a copy; the extra arguments are for that component.</summary>
    public T Copy<T>(SceneObject template, Transform? parent = null, params ReadOnlySpan<object?> arguments) where T : class =>
        (T)MakeCopy(typeof(T), template, parent, default, arguments);

    public T Copy<T>(string path, Transform? parent = null, params ReadOnlySpan<object?> arguments) where T : class =>
        (T)MakeCopy(typeof(T), container.Resources.Load<SceneObject>(path), parent, default, arguments);

    /// <summary>
    /// A copy with a context of its own, filled by <paramref name="install"/> and then by the template's installers. The answer is what
    /// that context binds to the class, or else the first such component.
    /// </summary>
    public T CopyWithContext<T>(SceneObject template, Transform? parent = null, Action<Container>? install = null) where T : class =>
        (T)CopyWithContext(typeof(T), template, parent, install);

    internal object Make(Type type, in Injection injection, ReadOnlySpan<object?> extra)
    {
        var arguments = Arguments.Rent(extra);
        var made = Make(type, injection, arguments);
        arguments.Return();
        return made;
    }

    internal object Make(Type type, in Injection injection, Arguments arguments)
    {
        var made = container.Construct(type, arguments, injection.Object);
        injection.Binding?.ExposeEarly(made);
        container.InjectMembers(made, arguments, injection.Object);
        arguments.CheckAllTaken(type);
        if (injection.Binding is { IsSingle: true } && made is IDisposable disposable) container.Own(disposable);
        return made;
    }

    internal Component MakeComponent(Type type, SceneObject? holder, string? name, in Injection injection, ReadOnlySpan<object?> extra)
    {
        var arguments = Arguments.Rent(extra);
        var made = MakeComponent(type, holder, name, injection, arguments);
        arguments.Return();
        return made;
    }

    internal Component MakeComponent(Type type, SceneObject? holder, string? name, in Injection injection, Arguments arguments)
    {
        if (holder != null) return Attach(type, holder, injection, arguments);
        var created = NewObject(name ?? type.Name, null);
        created.SetActive(false);
        Place(created, null);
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
        var made = MakeCopy(type, template, parent, injection, arguments);
        arguments.Return();
        return made;
    }

    internal object MakeCopy(
        Type type, SceneObject template, Transform? parent, in Injection injection, Arguments arguments, bool activate = true)
    {
        var copy = Copier.Copy(template);
        var wanted = FindIn(copy, type) ?? throw new ContainerException($"The template '{template.Name}' has no {type.Readable()}");
        injection.Binding?.ExposeEarly(wanted);
        Finish(copy, wanted, parent, arguments, activate);
        return wanted;
    }

    /// <summary>The copy is in its place but inactive while it is filled, so that lookups reach its future parents.</summary>
    void Finish(SceneObject copy, object wanted, Transform? parent, Arguments arguments, bool activate = true)
    {
        bool isActive = copy.IsActive;
        copy.SetActive(false);
        Place(copy, parent);
        try
        {
            container.InjectTree(copy, wanted as Component, arguments);
            arguments.CheckAllTaken(wanted.GetType());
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
            var answer = context.Container!.HasOwn(type) ? context.Container.Get(new(context.Container, type)) : FindIn(copy, type);
            if (answer == null)
                throw new ContainerException($"The template '{template.Name}' has no {type.Readable()}, and its context binds none");
            if (activate) copy.SetActive(isActive);
            return answer;
        }
        catch
        {
            copy.DestroyNow();
            throw;
        }
    }

    Component Attach(Type type, SceneObject holder, in Injection injection, Arguments arguments)
    {
        var component = (Component)container.Construct(type, arguments, holder);
        holder.Attach(component);
        injection.Binding?.ExposeEarly(component);
        try
        {
            container.InjectMembers(component, arguments, holder);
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
        if ((parent ?? container.DefaultParent) is { IsDestroyed: false } above) created.Transform.SetParent(above, keepWorldPlace: false);
        else container.FindScene().Add(created);
    }

    internal static object? FindIn(SceneObject at, Type type)
    {
        if (type == typeof(SceneObject)) return at;
        if (type.IsInstanceOfType(at.Transform)) return at.Transform;
        for (int i = 0; i < at.Components.Count; i++)
            if (type.IsInstanceOfType(at.Components[i])) return at.Components[i];
        for (int i = 0; i < at.Transform.ChildCount; i++)
            if (FindIn(at.Transform[i].Object, type) is { } found) return found;
        return null;
    }
}
