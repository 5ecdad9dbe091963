namespace Vell.Engine;

/// <summary>Base class of all pools.</summary>
public abstract class PoolBase
{
    internal abstract Type ItemType { get; }
    internal abstract void SetUp(Func<object> createItem, Transform? itemParent, int size, bool doublesWhenEmpty);
}

/// <summary>
/// A pool that keeps returned items for reuse, the last returned first. Scene objects are inactive while they wait. It also accepts items
/// that it didn't create, such as those authored in a panel.
/// </summary>
public abstract class PoolOf<TItem> : PoolBase where TItem : class
{
    readonly List<TItem> freeItems = [];

    /// <summary>The free items, and those that are being returned at the moment.</summary>
    readonly HashSet<TItem> freeSet = new(ReferenceEqualityComparer.Instance);
    Func<object>? createItem;
    Transform? itemParent;
    bool doublesWhenEmpty;
    int createdCount;

    internal sealed override Type ItemType => typeof(TItem);
    public int FreeCount => freeItems.Count;

    /// <summary>Called once for each item that the pool makes, before it is first handed out.</summary>
    protected virtual void Created(TItem item) { }

    /// <summary>Called when an item is returned, before it is deactivated.</summary>
    protected virtual void Despawned(TItem item) { }

    public void Despawn(TItem item)
    {
        if (!item.IsAlive()) return;
        if (!freeSet.Add(item))
        {
            // An item that despawns itself when it is deactivated comes here a second time while it is being returned.
            if (freeItems.Contains(item)) throw new InvalidOperationException($"{item} is already in the pool: it was despawned twice");
            return;
        }
        Despawned(item);
        if (ObjectOf(item) is { } sceneObject)
        {
            sceneObject.SetActive(false);
            if (sceneObject.Transform.Parent != itemParent) sceneObject.Transform.SetParent(itemParent.IfAlive(), keepWorldPlace: false);
        }
        freeItems.Add(item);
    }

    private protected TItem Take()
    {
        var item = TakeFree();
        if (item == null)
        {
            Grow(doublesWhenEmpty ? Math.Max(1, createdCount) : 1);
            item = TakeFree()!;
        }
        ObjectOf(item)?.SetActive(true);
        return item;
    }

    internal sealed override void SetUp(Func<object> createItem, Transform? itemParent, int size, bool doublesWhenEmpty)
    {
        (this.createItem, this.itemParent, this.doublesWhenEmpty) = (createItem, itemParent, doublesWhenEmpty);
        Grow(size);
    }

    void Grow(int count)
    {
        if (createItem == null) throw new ContainerException($"{GetType().Readable()} must be bound with BindPool, not with Bind");
        for (int i = 0; i < count; i++)
        {
            var item = (TItem)createItem();
            createdCount++;
            Created(item);
            freeItems.Add(item);
            freeSet.Add(item);
        }
    }

    /// <summary>Returns a free item, or null. Skips items that were destroyed while they waited, together with their parent.</summary>
    TItem? TakeFree()
    {
        while (freeItems.Count > 0)
        {
            var item = freeItems[^1];
            freeItems.RemoveAt(freeItems.Count - 1);
            freeSet.Remove(item);
            if (item.IsAlive()) return item;
        }
        return null;
    }

    static SceneObject? ObjectOf(TItem item) => (item as Component)?.Object ?? item as SceneObject;
}

/// <summary>
/// A pool whose items the container creates. Usually a class nested in the item's, with the spawn arguments first, such as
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
