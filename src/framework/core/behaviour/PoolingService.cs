namespace Kestra.Vantrel.Util;

/// <summary>Told to the components of an object, and below it, that goes back to its pool.</summary>
public interface IPoolEntered
{
    void OnEnterPool();
}

/// <summary>
/// Keeps scene objects for another use, inactive and below its own object. The one released last is claimed first; a factory makes
/// a new one when none is free.
/// </summary>
public class PoolingService : VantrelInitializableBehaviour
{
    readonly Dictionary<PoolIdentifier, List<SceneObject>> PooledObjects = [];

    /// <summary>Has at least <paramref name="n"/> free objects ready.</summary>
    public void Warm(Func<SceneObject> factory, int n, object? identifier = null) => Warm(factory, n, Key<SceneObject>(identifier));

    /// <inheritdoc cref="Warm(Func{SceneObject}, int, object)"/>
    public void Warm<T>(Func<T> factory, int n, object? identifier = null) where T : Component =>
        Warm(() => factory().Object, n, Key<T>(identifier));

    public SceneObject Claim(Func<SceneObject> factory, Vector3 newPosition, object? identifier = null) =>
        Claim(factory, null, newPosition, identifier);

    /// <summary>An active object at the world position, with its components ready for use.</summary>
    /// <param name="newParent">Null: the root of the scene.</param>
    public SceneObject Claim(Func<SceneObject> factory, Transform? newParent, Vector3 newPosition, object? identifier = null)
    {
        var key = Key<SceneObject>(identifier);
        return Place(Take(key) ?? CreateUnprepared(factory, key), newParent, newPosition);
    }

    public T Claim<T>(Func<T> factory, Vector3 newPosition, object? identifier = null) where T : Component =>
        Claim(factory, null, newPosition, identifier);

    /// <inheritdoc cref="Claim(Func{SceneObject}, Transform, Vector3, object)"/>
    public T Claim<T>(Func<T> factory, Transform? newParent, Vector3 newPosition, object? identifier = null) where T : Component
    {
        var key = Key<T>(identifier);
        return Place(Take(key) ?? CreateUnprepared(() => factory().Object, key), newParent, newPosition).Get<T>()!;
    }

    /// <summary>Files the object under its own type, whatever base class hands it back.</summary>
    public void Release(Component obj, object? identifier = null) => Release(obj.Object, new(obj.GetType(), identifier));

    public void Release(SceneObject o, object? identifier = null) => Release(o, Key<SceneObject>(identifier));

    internal void Release(SceneObject o, PoolIdentifier key)
    {
        if (!this.IsAlive() || o.Transform.Parent == Transform) return;
        var free = GetFreeObjects(key);
        NotifyEnteringPool(o);
        o.Transform.SetParent(Transform, keepWorldPlace: false);
        o.SetActive(false);
        free.Add(o);
    }

    static PoolIdentifier Key<T>(object? identifier) => new(typeof(T), identifier);

    List<SceneObject> GetFreeObjects(PoolIdentifier key)
    {
        if (!PooledObjects.TryGetValue(key, out var free)) PooledObjects[key] = free = [];
        return free;
    }

    void Warm(Func<SceneObject> factory, int n, PoolIdentifier key)
    {
        if (n < 1) return;
        var free = GetFreeObjects(key);
        while (free.Count < n)
        {
            var created = Create(factory, key);
            NotifyEnteringPool(created);
            created.Transform.SetParent(Transform);
            created.SetActive(false);
            free.Add(created);
        }
    }

    SceneObject? Take(PoolIdentifier key)
    {
        if (!PooledObjects.TryGetValue(key, out var free)) return null;
        while (free.Count > 0)
        {
            var last = free[^1];
            free.RemoveAt(free.Count - 1);
            if (last.IsAlive()) return last;
        }
        return null;
    }

    SceneObject CreateUnprepared(Func<SceneObject> factory, PoolIdentifier key)
    {
        var created = Create(factory, key);
#if DEBUG
        Snitch.LogWarning(() => $"Created instance of '{created}' in pool '{Name}' (ran out of prewarmed instances!)");
#endif
        return created;
    }

    SceneObject Create(Func<SceneObject> factory, PoolIdentifier key)
    {
        var created = factory();
        created.Add<VantrelPoolable>(poolable => poolable.SetOrigin(this, key));
        return created;
    }

    SceneObject Place(SceneObject claimed, Transform? newParent, Vector3 newPosition)
    {
        claimed.Transform.SetParent(newParent, keepWorldPlace: false);
        if (newParent == null) Object.Scene!.Add(claimed);
        claimed.Transform.Position = newPosition;
        claimed.SetActive(true);
        claimed.ReinitializeChildren();
        return claimed;
    }

    static void NotifyEnteringPool(SceneObject o)
    {
        var listeners = VantrelListPool<IPoolEntered>.Claim();
        o.GetAllInChildren(listeners, includeInactive: true);
        foreach (var listener in listeners) listener.OnEnterPool();
        VantrelListPool<IPoolEntered>.Release(listeners);
    }

    /// <summary>Makes a pool below a transform.</summary>
    public class Factory
    {
        public PoolingService Create(Transform transform) =>
            transform.Object.CreateChild($"Pool_{transform.Object.Name}").Add<PoolingService>();
    }

    /// <summary>Makes an empty pool at the root of the context's scene.</summary>
    public class RootObjectFactory(Instantiator TemplateFactory)
    {
        public PoolingService Create() => TemplateFactory.AddComponent<PoolingService>(TemplateFactory.CreateObject("Pool"));
    }
}
