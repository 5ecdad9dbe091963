namespace Vell.Engine;

/// <summary>Base class of all factories.</summary>
public abstract class FactoryBase
{
    internal delegate object? Recipe(Arguments arguments);

    /// <summary>Creates a product; set by the factory's binding.</summary>
    internal Recipe? Make;

    /// <summary>Another factory that creates the products in place of this one; null if there is none.</summary>
    internal object? Substitute;
    internal abstract Type ProductType { get; }

    private protected T MakeProduct<T>(Arguments arguments)
    {
        if (Make == null) throw new ContainerException($"{GetType().Readable()} must be bound with BindFactory, not with Bind");
        var product = (T)Make(arguments)!;
        arguments.Return();
        return product;
    }
}

/// <summary>
/// A factory that creates and injects a new product on each call. Usually a class nested in the product's, such as
/// <c>class Factory : Factory&lt;Config, Meter&gt;;</c>, and bound with <see cref="Container.BindFactory{TFactory}"/>.
/// </summary>
public abstract class Factory<TProduct> : FactoryBase, IFactory<TProduct>
{
    internal override Type ProductType => typeof(TProduct);

    public virtual TProduct Create() =>
        Substitute is IFactory<TProduct> substitute ? substitute.Create() : MakeProduct<TProduct>(Arguments.Rent());
}

/// <inheritdoc cref="Factory{TProduct}"/>
public abstract class Factory<T1, TProduct> : FactoryBase, IFactory<T1, TProduct>
{
    internal override Type ProductType => typeof(TProduct);

    public virtual TProduct Create(T1 first) =>
        Substitute is IFactory<T1, TProduct> substitute ? substitute.Create(first) : MakeProduct<TProduct>(Arguments.Rent().Add(first));
}

/// <inheritdoc cref="Factory{TProduct}"/>
public abstract class Factory<T1, T2, TProduct> : FactoryBase, IFactory<T1, T2, TProduct>
{
    internal override Type ProductType => typeof(TProduct);

    public virtual TProduct Create(T1 first, T2 second) =>
        Substitute is IFactory<T1, T2, TProduct> substitute
            ? substitute.Create(first, second)
            : MakeProduct<TProduct>(Arguments.Rent().Add(first).Add(second));
}

/// <inheritdoc cref="Factory{TProduct}"/>
public abstract class Factory<T1, T2, T3, TProduct> : FactoryBase, IFactory<T1, T2, T3, TProduct>
{
    internal override Type ProductType => typeof(TProduct);

    public virtual TProduct Create(T1 first, T2 second, T3 third) =>
        Substitute is IFactory<T1, T2, T3, TProduct> substitute
            ? substitute.Create(first, second, third)
            : MakeProduct<TProduct>(Arguments.Rent().Add(first).Add(second).Add(third));
}

/// <inheritdoc cref="Factory{TProduct}"/>
public abstract class Factory<T1, T2, T3, T4, TProduct> : FactoryBase, IFactory<T1, T2, T3, T4, TProduct>
{
    internal override Type ProductType => typeof(TProduct);

    public virtual TProduct Create(T1 first, T2 second, T3 third, T4 fourth) =>
        Substitute is IFactory<T1, T2, T3, T4, TProduct> substitute
            ? substitute.Create(first, second, third, fourth)
            : MakeProduct<TProduct>(Arguments.Rent().Add(first).Add(second).Add(third).Add(fourth));
}
