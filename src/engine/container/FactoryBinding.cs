namespace Vell.Engine;

/// <summary>
/// How a factory makes its product. Unless told otherwise it constructs the product's class with the arguments of the call; a component
/// class is added to a new scene object.
/// </summary>
public sealed class FactoryBinding<TFactory> : Binding where TFactory : FactoryBase
{
    delegate object? Recipe(Container container, Type product, Arguments arguments);

    Type? product;
    Type? worker;
    Recipe recipe = Construct;

    internal FactoryBinding(Container owner) : base(owner, [typeof(TFactory)])
    {
        IsSingle = true;
        Make = MakeFactory;
    }

    /// <summary>The class that is made as the product.</summary>
    public FactoryBinding<TFactory> To<TProduct>() where TProduct : class
    {
        product = typeof(TProduct);
        return this;
    }

    public FactoryBinding<TFactory> ToNewComponentOnNewObject(string? name = null) =>
        From((container, type, arguments) => container.Instantiator.MakeComponent(type, null, name, default, arguments));

    /// <summary>The component on a new copy of the template, which receives the arguments.</summary>
    public FactoryBinding<TFactory> ToComponentOfTemplate(SceneObject template) =>
        From((container, type, arguments) => container.Instantiator.MakeCopy(type, template, null, default, arguments));

    public FactoryBinding<TFactory> ToComponentOfTemplate(string path) =>
        From((container, type, arguments) =>
            container.Instantiator.MakeCopy(type, container.Resources.Load<SceneObject>(path), null, default, arguments));

    /// <summary>
    /// A new copy of the template with a context of its own, in which the arguments are bound before <paramref name="install"/> and the
    /// template's installers run.
    /// </summary>
    public FactoryBinding<TFactory> ToContextOfTemplate(SceneObject template, Action<Container>? install = null) =>
        From((container, type, arguments) => CopyWithContext(container, type, template, arguments, install));

    public FactoryBinding<TFactory> ToContextOfTemplate(string path, Action<Container>? install = null) =>
        From((container, type, arguments) =>
            CopyWithContext(container, type, container.Resources.Load<SceneObject>(path), arguments, install));

    /// <summary>
    /// Resolved from a new container for each product, in which the arguments are bound before <paramref name="install"/> runs.
    /// </summary>
    public FactoryBinding<TFactory> ToSubContainer(Action<Container> install) => From((container, type, arguments) =>
    {
        var own = new Container(container, type.Readable());
        own.BindArguments(arguments);
        own.Run(install);
        var made = own.ResolveOwn(type, null);
        if (made is Component { Object.OwnContext: null } component) component.Object.OwnContext = own;
        else container.Own(own);
        return made;
    });

    /// <summary>Another factory with the same arguments, made by the container, does the work.</summary>
    public FactoryBinding<TFactory> ToFactory<TWorker>() where TWorker : class
    {
        worker = typeof(TWorker);
        return this;
    }

    public FactoryBinding<TFactory> ToMethod<TProduct>(Func<Container, TProduct> make) =>
        From((container, _, _) => make(container));

    public FactoryBinding<TFactory> ToMethod<T1, TProduct>(Func<Container, T1, TProduct> make) =>
        From((container, _, given) => make(container, given.Get<T1>(0)));

    public FactoryBinding<TFactory> ToMethod<T1, T2, TProduct>(Func<Container, T1, T2, TProduct> make) =>
        From((container, _, given) => make(container, given.Get<T1>(0), given.Get<T2>(1)));

    public FactoryBinding<TFactory> ToMethod<T1, T2, T3, TProduct>(Func<Container, T1, T2, T3, TProduct> make) =>
        From((container, _, given) => make(container, given.Get<T1>(0), given.Get<T2>(1), given.Get<T3>(2)));

    public FactoryBinding<TFactory> ToMethod<T1, T2, T3, T4, TProduct>(Func<Container, T1, T2, T3, T4, TProduct> make) =>
        From((container, _, given) => make(container, given.Get<T1>(0), given.Get<T2>(1), given.Get<T3>(2), given.Get<T4>(3)));

    FactoryBinding<TFactory> From(Recipe other)
    {
        recipe = other;
        return this;
    }

    object MakeFactory(in Injection injection)
    {
        var container = injection.Container;
        var factory = (FactoryBase)container.Construct(typeof(TFactory), Arguments.None, injection.Object);
        factory.Make = arguments => recipe(container, product ?? factory.ProductType, arguments);
        if (worker != null) factory.Worker = container.Instantiator.Create(worker);
        ExposeEarly(factory);
        container.InjectMembers(factory, Arguments.None, injection.Object);
        return factory;
    }

    static object CopyWithContext(Container container, Type type, SceneObject template, Arguments arguments, Action<Container>? install) =>
        container.Instantiator.CopyWithContext(type, template, null, own =>
        {
            own.BindArguments(arguments);
            install?.Invoke(own);
        });

    static object Construct(Container container, Type type, Arguments arguments) => typeof(Component).IsAssignableFrom(type)
        ? container.Instantiator.MakeComponent(type, null, null, default, arguments)
        : container.Instantiator.Make(type, default, arguments);
}
