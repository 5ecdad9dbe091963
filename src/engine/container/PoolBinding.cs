namespace Vell.Engine;

/// <summary>
/// A binding that defines how a pool creates its items; by default it constructs them. The pool is empty at first unless a size is set.
/// </summary>
public sealed class PoolBinding<TPool> : Binding where TPool : PoolBase
{
    Func<Container, Type, object> makeItem = static (container, type) => container.Instantiator.Create(type);
    Transform? itemParent;
    int size;
    bool doublesWhenEmpty;

    internal PoolBinding(Container owner) : base(owner, [typeof(TPool)])
    {
        IsSingle = true;
        Make = MakePool;
    }

    /// <summary>Creates each item as a copy of the whole template.</summary>
    public PoolBinding<TPool> ToComponentOfTemplate(SceneObject template)
    {
        makeItem = (container, type) => container.Instantiator.MakeCopy(type, template, itemParent, injection: default, Arguments.None, activate: false);
        return this;
    }

    public PoolBinding<TPool> ToComponentOfTemplate(string path) => ToComponentOfTemplate(Owner.Resources.Load<SceneObject>(path));

    /// <summary>Creates each item as a copy of one part of the template: the first object that has such a component.</summary>
    public PoolBinding<TPool> ToPartOfTemplate(SceneObject template)
    {
        makeItem = (container, type) =>
            container.Instantiator.MakeCopy(type, PartOf(template, type), itemParent, injection: default, Arguments.None, activate: false);
        return this;
    }

    public PoolBinding<TPool> ToPartOfTemplate(string path) => ToPartOfTemplate(Owner.Resources.Load<SceneObject>(path));

    /// <summary>
    /// Creates each item as a copy of the template with its own context, to which <paramref name="install"/> and the template's installers add
    /// the bindings.
    /// </summary>
    public PoolBinding<TPool> ToContextOfTemplate(SceneObject template, Action<Container>? install = null)
    {
        makeItem = (container, type) => container.Instantiator.CopyWithContext(type, template, itemParent, install, activate: false);
        return this;
    }

    /// <summary>Sets how many items are created together with the pool.</summary>
    public PoolBinding<TPool> Size(int count)
    {
        size = count;
        return this;
    }

    /// <summary>Lets an empty pool double its number of items, instead of creating a single one.</summary>
    public PoolBinding<TPool> Doubling()
    {
        doublesWhenEmpty = true;
        return this;
    }

    /// <summary>Sets the parent of new and returned items.</summary>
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
        KeepInstanceForCycles(pool);
        container.InjectMembers(pool, Arguments.None, injection.Object);
        pool.SetUp(() => makeItem(container, pool.ItemType), itemParent ?? container.DefaultParent, size, doublesWhenEmpty);
        return pool;
    }
}
