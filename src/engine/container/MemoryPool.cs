namespace Vell.Engine;

/// <summary>What all pools of one kind of item have in common.</summary>
public abstract class PoolBase
{
    internal abstract Type ItemType { get; }
    internal abstract void SetUp(Func<object> make, Transform? home, int size, bool doubles);
}

/// <summary>
/// Keeps used items for the next caller, the last returned first. Scene objects wait inactive. It also takes items that it never handed
/// out, such as the ones authored in a panel.
/// </summary>
public abstract class PoolOf<TItem> : PoolBase where TItem : class
{
    readonly List<TItem> free = [];
    readonly HashSet<TItem> freeSet = new(ReferenceEqualityComparer.Instance);
    Func<object> make = null!;
    Transform? itemParent;
    bool doubles;
    int madeCount;

    internal sealed override Type ItemType => typeof(TItem);
    public int FreeCount => free.Count;

    /// <summary>Called once for each item that the pool makes, before it is first handed out.</summary>
    protected virtual void Created(TItem item) { }

    /// <summary>Called when an item comes back, before it is hidden.</summary>
    protected virtual void Despawned(TItem item) { }

    public void Despawn(TItem item)
    {
        if (!item.IsAlive()) return;
        if (!freeSet.Add(item))
        {
            // An item that sends itself back when it is hidden does so on its way here, too.
            if (free.Contains(item)) throw new InvalidOperationException($"{item} is in the pool already");
            return;
        }
        Despawned(item);
        if (ObjectOf(item) is { } sceneObject)
        {
            sceneObject.SetActive(false);
            if (sceneObject.Transform.Parent != itemParent) sceneObject.Transform.SetParent(itemParent.IfAlive(), keepWorldPlace: false);
        }
        free.Add(item);
    }

    private protected TItem Take()
    {
        var item = TakeFree();
        if (item == null)
        {
            Grow(doubles ? Math.Max(1, madeCount) : 1);
            item = TakeFree()!;
        }
        ObjectOf(item)?.SetActive(true);
        return item;
    }

    internal sealed override void SetUp(Func<object> make, Transform? home, int size, bool doubles)
    {
        (this.make, this.itemParent, this.doubles) = (make, home, doubles);
        Grow(size);
    }

    void Grow(int count)
    {
        for (int i = 0; i < count; i++)
        {
            var item = (TItem)make();
            madeCount++;
            Created(item);
            free.Add(item);
            freeSet.Add(item);
        }
    }

    /// <summary>Items may have been destroyed while they waited, with the object they hung on.</summary>
    TItem? TakeFree()
    {
        while (free.Count > 0)
        {
            var item = free[^1];
            free.RemoveAt(free.Count - 1);
            freeSet.Remove(item);
            if (item.IsAlive()) return item;
        }
        return null;
    }

    static SceneObject? ObjectOf(TItem item) => (item as Component)?.Object ?? item as SceneObject;
}

/// <summary>
/// A pool of items that the container makes. Usually a class nested in the item's, with the spawn arguments first, such as
/// <c>class Pool : MemoryPool&lt;Config, SellPanel&gt;</c>, and bound with <see cref="Container.BindPool{TPool}"/>.
/// </summary>
public abstract class MemoryPool<TItem> : PoolOf<TItem> where TItem : class
{
    public TItem Spawn()
    {
        var item = Take();
        Spawned(item);
        return item;
    }

    /// <summary>Called when an item is handed out; it is active already.</summary>
    protected virtual void Spawned(TItem item) { }
}

/// <inheritdoc cref="MemoryPool{TItem}"/>
public abstract class MemoryPool<T1, TItem> : PoolOf<TItem> where TItem : class
{
    public TItem Spawn(T1 first)
    {
        var item = Take();
        Spawned(first, item);
        return item;
    }

    /// <summary>Called when an item is handed out; it is active already.</summary>
    protected virtual void Spawned(T1 first, TItem item) { }
}
