using Kestra.Vantrel.Util;

namespace Vell.Engine;

/// <summary>
/// A binding whose requests receive a <typeparamref name="T"/>. By default it constructs that class; a component class is added to a new
/// scene object. The methods that begin with "To" or "From" choose another source.
/// </summary>
public sealed class Binding<T> : Binding
{
    Type implementation = typeof(T);
    object?[] arguments = [];
    Action<Type, Injection, List<object>>? search;

    internal Binding(Container owner, List<Type> contracts) : base(owner, contracts) => Make = Construct;

    internal override Type ImplementationType => implementation;

    /// <summary>Binds the interfaces of the class to the same object, except those of the System namespaces.</summary>
    public Binding<T> AndInterfaces()
    {
        foreach (var contract in InterfacesOf(typeof(T)))
            if (!Contracts.Contains(contract)) Contracts.Add(contract);
        InvalidateIndex();
        return this;
    }

    /// <summary>Sets the class that implements the contract.</summary>
    public Binding<T> To<TClass>() where TClass : T
    {
        implementation = typeof(TClass);
        foreach (var contract in Contracts)
            if (!contract.IsAssignableFrom(implementation))
                throw new ContainerException($"{contract.Readable()} can't be bound to {implementation.Readable()}, which doesn't implement it");
        return this;
    }

    /// <summary>Sets extra arguments for the constructor or the injected members, matched by type.</summary>
    public Binding<T> WithArguments(params object?[] extra)
    {
        arguments = extra;
        return this;
    }

    public Binding<T> ToInstance(T instance) => From((in _) => instance).Single();
    public Binding<T> ToMethod(Func<Injection, T?> make) => From((in injection) => make(injection));

    /// <summary>Uses the object of another binding.</summary>
    public Binding<T> ToAlias<TOther>(object? id = null) where TOther : T => From((in injection) => Forward<TOther>(injection, id));

    /// <summary>Uses a value that is read from the object of another binding.</summary>
    public Binding<T> ToGetter<TOther>(Func<TOther, T?> get, object? id = null) =>
        From((in injection) => get((TOther)Forward<TOther>(injection, id)!));

    /// <summary>Lets the container construct a factory, and uses its product.</summary>
    public Binding<T> ToFactory<TFactory>() where TFactory : class, IFactory<T> =>
        From((in injection) => injection.Container.Instantiator.Create<TFactory>().Create());

    public Binding<T> ToNewComponentOnNewObject(string? name = null) =>
        From((in injection) => AddComponent(sceneObject: null, injection, name));

    public Binding<T> ToNewComponentOn(SceneObject sceneObject) =>
        From((in injection) => AddComponent(sceneObject, injection));

    /// <summary>Adds a new component to the scene object that receives it.</summary>
    public Binding<T> ToNewComponentOnReceiver() =>
        From((in injection) => AddComponent(injection.Object ?? throw NoReceiver(injection), injection));

    /// <summary>Copies the template at a resource path and uses the copy's component.</summary>
    public Binding<T> ToComponentOfTemplate(string path) =>
        From((in injection) => Copy(injection.Container.Resources.Load<SceneObject>(path), injection));

    /// <summary>Copies a template (or any other object) and uses the copy's component.</summary>
    public Binding<T> ToComponentOfTemplate(SceneObject template) =>
        From((in injection) => Copy(template, injection));

    public Binding<T> ToAsset(string path) => From((in injection) => injection.Container.Resources.Load(implementation, path));

    /// <summary>
    /// Resolves the object from a sub-container, to which <paramref name="install"/> adds the bindings at the first request. This happens
    /// only once.
    /// </summary>
    public Binding<T> ToSubContainer(Action<Container> install) =>
        From((in injection) => injection.Container.CreateSubContainer(install).ResolveOwn(typeof(T), injection.Id)).Single();

    /// <summary>
    /// Copies the template and gives the copy its own context, with the bindings of <paramref name="install"/> and of the template's
    /// installers. The object is resolved from that context.
    /// </summary>
    public Binding<T> ToContextOfTemplate(SceneObject template, Action<Container>? install = null) =>
        From((in injection) => CopyWithContext(template, install, injection));

    public Binding<T> ToContextOfTemplate(string path, Action<Container>? install = null) =>
        From((in injection) => CopyWithContext(injection.Container.Resources.Load<SceneObject>(path), install, injection));

    /// <summary>Finds the nearest component on the receiver's object or its parents, but never the receiver itself.</summary>
    public Binding<T> FromParents() => Find("on the same object or a parent", static (type, injection, found) =>
    {
        for (var sceneObject = injection.Object; sceneObject != null && found.Count == 0; sceneObject = sceneObject.Transform.Parent?.Object)
            Collect(type, sceneObject, injection.Receiver, found);
    });

    /// <summary>Finds the first component on the receiver's object or below it. An injected list receives all of them.</summary>
    public Binding<T> FromChildren() =>
        Find("on the same object or below it", static (type, injection, found) => CollectBelow(type, injection.Object, injection.Receiver, found));

    /// <summary>Finds the first component on the receiver's own object. An injected list receives all of them.</summary>
    public Binding<T> FromOwnObject() =>
        Find("on the same object", static (type, injection, found) => Collect(type, injection.Object, injection.Receiver, found));

    /// <summary>Finds the first component among the objects of this context's scene. An injected list receives all of them.</summary>
    public Binding<T> FromScene() => Find("in the scene", static (type, injection, found) =>
    {
        foreach (var root in injection.Container.FindScene().Roots) CollectBelow(type, root, excluded: null, found);
    });

    internal override void GetAll(in Injection request, List<object> results)
    {
        if (search == null || IsSingle) base.GetAll(request, results);
        else search(implementation, request.WithBinding(this), results);
    }

    object? Construct(in Injection injection) => typeof(Component).IsAssignableFrom(implementation)
        ? AddComponent(sceneObject: null, injection)
        : injection.Container.Instantiator.Make(implementation, injection, arguments);

    Component AddComponent(SceneObject? sceneObject, in Injection injection, string? name = null) =>
        injection.Container.Instantiator.MakeComponent(implementation, sceneObject, name, injection, arguments);

    object Copy(SceneObject template, in Injection injection) =>
        injection.Container.Instantiator.MakeCopy(implementation, template, parent: null, injection, arguments);

    object CopyWithContext(SceneObject template, Action<Container>? install, in Injection injection) =>
        injection.Container.Instantiator.CopyWithContext(implementation, template, parent: null, install);

    Binding<T> From(Source source)
    {
        Make = source;
        return this;
    }

    Binding<T> Find(string place, Action<Type, Injection, List<object>> search)
    {
        this.search = search;
        SearchedPlace = place;
        return From((in injection) =>
        {
            var found = VantrelListPool<object>.Claim();
            search(implementation, injection, found);
            var first = found.Count > 0 ? found[0] : null;
            VantrelListPool<object>.Release(found);
            return first;
        });
    }

    static ContainerException NoReceiver(in Injection injection) =>
        new($"{injection.Contract.Readable()} can only be injected into components: it is added to the same object");

    static object? Forward<TOther>(in Injection injection, object? id) =>
        injection.Container.Get(injection.For(injection.Container, typeof(TOther), id));

    static void CollectBelow(Type type, SceneObject? sceneObject, object? excluded, List<object> found)
    {
        if (sceneObject == null) return;
        Collect(type, sceneObject, excluded, found);
        for (int i = 0; i < sceneObject.Transform.ChildCount; i++) CollectBelow(type, sceneObject.Transform[i].Object, excluded, found);
    }

    static void Collect(Type type, SceneObject? sceneObject, object? excluded, List<object> found)
    {
        if (sceneObject == null) return;
        for (int i = 0; i < sceneObject.Components.Count; i++)
        {
            var component = sceneObject.Components[i];
            if (type.IsInstanceOfType(component) && component != excluded && !component.IsDestroyed) found.Add(component);
        }
        if (type.IsInstanceOfType(sceneObject.Transform)) found.Add(sceneObject.Transform);
    }

    internal static IEnumerable<Type> InterfacesOf(Type type) =>
        type.GetInterfaces().Where(contract => contract.Namespace?.StartsWith("System", StringComparison.Ordinal) != true);
}
