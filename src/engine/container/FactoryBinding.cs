namespace Vell.Engine;

/// <summary>
/// A binding that defines how a factory creates its product. By default it constructs the product's class with the arguments of the call; a
/// component class is added to a new scene object.
/// </summary>
public sealed class FactoryBinding<TFactory> : Binding where TFactory : FactoryBase
{
    delegate object? ProductRecipe(Container container, Type product, Arguments arguments);

    Type? product;
    Type? substitute;
    ProductRecipe recipe = Construct;

    internal FactoryBinding(Container owner) : base(owner, [typeof(TFactory)])
    {
        IsSingle = true;
        Make = MakeFactory;
    }

    /// <summary>Sets the class to create as the product.</summary>
    public FactoryBinding<TFactory> To<TProduct>() where TProduct : class
    {
        product = typeof(TProduct);
        return this;
    }

    public FactoryBinding<TFactory> ToNewComponentOnNewObject(string? name = null) =>
        From((container, type, arguments) => container.Instantiator.MakeComponent(type, sceneObject: null, name, injection: default, arguments));

    /// <summary>Copies the template. The product is the copy's component, which receives the arguments.</summary>
    public FactoryBinding<TFactory> ToComponentOfTemplate(SceneObject template) =>
        From((container, type, arguments) => container.Instantiator.MakeCopy(type, template, parent: null, injection: default, arguments));

    public FactoryBinding<TFactory> ToComponentOfTemplate(string path) =>
        From((container, type, arguments) =>
            container.Instantiator.MakeCopy(type, container.Resources.Load<SceneObject>(path), parent: null, injection: default, arguments));

    /// <summary>
    /// Copies the template and gives the copy its own context. The arguments are bound there before <paramref name="install"/> and the
    /// template's installers run.
    /// </summary>
    public FactoryBinding<TFactory> ToContextOfTemplate(SceneObject template, Action<Container>? install = null) =>
        From((container, type, arguments) => CopyWithContext(container, type, template, arguments, install));

    public FactoryBinding<TFactory> ToContextOfTemplate(string path, Action<Container>? install = null) =>
        From((container, type, arguments) =>
            CopyWithContext(container, type, container.Resources.Load<SceneObject>(path), arguments, install));

    /// <summary>Resolves each product from a new container, in which the arguments are bound before <paramref name="install"/> runs.</summary>
    public FactoryBinding<TFactory> ToSubContainer(Action<Container> install) => From((container, type, arguments) =>
    {
        var subContainer = new Container(container, type.Readable());
        subContainer.BindArguments(arguments);
        subContainer.Run(install);
        var created = subContainer.ResolveOwn(type, id: null);
        // The sub-container is disposed of with the product's scene object, if possible, otherwise with the factory's container.
        if (created is Component { Object.OwnContext: null } component) component.Object.OwnContext = subContainer;
        else container.Own(subContainer);
        return created;
    });

    /// <summary>Passes each call on to another factory with the same parameters. The container creates that factory, too.</summary>
    public FactoryBinding<TFactory> ToFactory<TSubstitute>() where TSubstitute : class
    {
        substitute = typeof(TSubstitute);
        return this;
    }

    public FactoryBinding<TFactory> ToMethod<TProduct>(Func<Container, TProduct> make) =>
        From((container, _, _) => make(container));

    public FactoryBinding<TFactory> ToMethod<T1, TProduct>(Func<Container, T1, TProduct> make) =>
        From((container, _, arguments) => make(container, arguments.Get<T1>(0)));

    public FactoryBinding<TFactory> ToMethod<T1, T2, TProduct>(Func<Container, T1, T2, TProduct> make) =>
        From((container, _, arguments) => make(container, arguments.Get<T1>(0), arguments.Get<T2>(1)));

    public FactoryBinding<TFactory> ToMethod<T1, T2, T3, TProduct>(Func<Container, T1, T2, T3, TProduct> make) =>
        From((container, _, arguments) => make(container, arguments.Get<T1>(0), arguments.Get<T2>(1), arguments.Get<T3>(2)));

    public FactoryBinding<TFactory> ToMethod<T1, T2, T3, T4, TProduct>(Func<Container, T1, T2, T3, T4, TProduct> make) =>
        From((container, _, arguments) => make(container, arguments.Get<T1>(0), arguments.Get<T2>(1), arguments.Get<T3>(2), arguments.Get<T4>(3)));

    FactoryBinding<TFactory> From(ProductRecipe newRecipe)
    {
        recipe = newRecipe;
        return this;
    }

    object MakeFactory(in Injection injection)
    {
        var container = injection.Container;
        var factory = (FactoryBase)container.Construct(typeof(TFactory), Arguments.None, injection.Object);
        factory.Make = arguments => recipe(container, product ?? factory.ProductType, arguments);
        if (substitute != null) factory.Substitute = container.Instantiator.Create(substitute);
        KeepInstanceForCycles(factory);
        container.InjectMembers(factory, Arguments.None, injection.Object);
        return factory;
    }

    static object CopyWithContext(Container container, Type type, SceneObject template, Arguments arguments, Action<Container>? install) =>
        container.Instantiator.CopyWithContext(type, template, parent: null, subContainer =>
        {
            subContainer.BindArguments(arguments);
            install?.Invoke(subContainer);
        });

    static object Construct(Container container, Type type, Arguments arguments) => typeof(Component).IsAssignableFrom(type)
        ? container.Instantiator.MakeComponent(type, sceneObject: null, name: null, injection: default, arguments)
        : container.Instantiator.Make(type, injection: default, arguments);
}
