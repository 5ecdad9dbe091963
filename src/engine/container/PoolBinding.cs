namespace Vell.Engine;

/// <summary>How a pool makes its items; without a template it constructs them. Unless it has a size it begins empty.</summary>
public sealed class PoolBinding<TPool> : Binding where TPool : PoolBase
{
    Func<Container, Type, object> makeItem = static (container, type) => container.Instantiator.Create(type);
    Transform? itemParent;
    int size;
    bool doubles;

    internal PoolBinding(Container owner) : base(owner, [typeof(TPool)])
    {
        IsSingle = true;
        Make = MakePool;
    }

    /// <summary>Items are copies of the whole template.</summary>
    public PoolBinding<TPool> ToComponentOfTemplate(SceneObject template)
    {
        makeItem = (container, type) => container.Instantiator.MakeCopy(type, template, itemParent, default, Arguments.None, activate: false);
        return this;
    }

    public PoolBinding<TPool> ToComponentOfTemplate(string path) => ToComponentOfTemplate(Owner.Resources.Load<SceneObject>(path));

    /// <summary>Items are copies of the first object in the template that carries such a component, without the rest.</summary>
    public PoolBinding<TPool> ToPartOfTemplate(SceneObject template)
    {
        makeItem = (container, type) =>
            container.Instantiator.MakeCopy(type, PartOf(template, type), itemParent, default, Arguments.None, activate: false);
        return this;
    }

    public PoolBinding<TPool> ToPartOfTemplate(string path) => ToPartOfTemplate(Owner.Resources.Load<SceneObject>(path));

    /// <summary>Each item is a copy of the template with a context of its own, filled as <see cref="Binding{T}"/> says.</summary>
    public PoolBinding<TPool> ToContextOfTemplate(SceneObject template, Action<Container>? install = null)
    {
        makeItem = (container, type) => container.Instantiator.CopyWithContext(type, template, itemParent, install, activate: false);
        return this;
    }

    /// <summary>How many items are made with the pool.</summary>
    public PoolBinding<TPool> Size(int count)
    {
        size = count;
        return this;
    }

    /// <summary>An empty pool makes as many items again as it has made, in place of one.</summary>
    public PoolBinding<TPool> Doubling()
    {
        doubles = true;
        return this;
    }

    /// <summary>Where new and returned items wait.</summary>
    public PoolBinding<TPool> Under(Transform parent)
    {
        itemParent = parent;
        return this;
    }

    static SceneObject PartOf(SceneObject template, Type type) => (Instantiator.FindIn(template, type) as Component)?.Object
        ?? throw new ContainerException($"The template '{template.Name}' has no {type.Readable()}");

    object MakePool(in Injection injection)
    {
        var container = injection.Container;
        var pool = (TPool)container.Construct(typeof(TPool), Arguments.None, injection.Object);
        ExposeEarly(pool);
        container.InjectMembers(pool, Arguments.None, injection.Object);
        pool.SetUp(() => makeItem(container, pool.ItemType), itemParent ?? container.DefaultParent, size, doubles);
        return pool;
    }
}
