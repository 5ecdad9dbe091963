namespace Kestra.Vantrel.Util;

/// <summary>Notified when its object, or one above it, enters a pool.</summary>
public interface IPoolEntered
{
    void OnEnterPool();
}

/// <summary>
/// A pool of scene objects for reuse. Free objects are inactive children of the pool's own object, and the last released one is claimed first.
/// If none is free, a factory creates a new one.
/// </summary>
public class PoolingService : VantrelInitializableBehaviour
{
    /// <summary>The free objects of each pool.</summary>
    readonly Dictionary<PoolIdentifier, List<SceneObject>> PooledObjects = [];

    /// <summary>Creates objects until at least <paramref name="count"/> are free.</summary>
    public void Warm(Func<SceneObject> factory, int count, object? identifier = null) => Warm(factory, count, Key<SceneObject>(identifier));

    /// <inheritdoc cref="Warm(Func{SceneObject}, int, object)"/>
    public void Warm<T>(Func<T> factory, int count, object? identifier = null) where T : Component =>
        Warm(() => factory().Object, count, Key<T>(identifier));

    public SceneObject Claim(Func<SceneObject> factory, Vector3 newPosition, object? identifier = null) =>
        Claim(factory, null, newPosition, identifier);

    /// <summary>Returns an active object at the world position, with initialised components.</summary>
    /// <param name="newParent">Null for the root of the scene.</param>
    public SceneObject Claim(Func<SceneObject> factory, Transform? newParent, Vector3 newPosition, object? identifier = null)
    {
        var key = Key<SceneObject>(identifier);
        return PlaceAndActivate(TakeFree(key) ?? CreateAndWarn(factory, key), newParent, newPosition);
    }

    public T Claim<T>(Func<T> factory, Vector3 newPosition, object? identifier = null) where T : Component =>
        Claim(factory, null, newPosition, identifier);

    /// <inheritdoc cref="Claim(Func{SceneObject}, Transform, Vector3, object)"/>
    public T Claim<T>(Func<T> factory, Transform? newParent, Vector3 newPosition, object? identifier = null) where T : Component
    {
        var key = Key<T>(identifier);
        return PlaceAndActivate(TakeFree(key) ?? CreateAndWarn(() => factory().Object, key), newParent, newPosition).Get<T>()!;
    }

    /// <summary>Returns the object to the pool under its actual type, even if the caller uses a base class. Only claims for that type find it.</summary>
    public void Release(Component obj, object? identifier = null) => Release(obj.Object, new(obj.GetType(), identifier));

    public void Release(SceneObject o, object? identifier = null) => Release(o, Key<SceneObject>(identifier));

    internal void Release(SceneObject sceneObject, PoolIdentifier key)
    {
        if (!this.IsAlive() || sceneObject.Transform.Parent == Transform) return;
        var freeObjects = GetFreeObjects(key);
        NotifyEnteringPool(sceneObject);
        sceneObject.Transform.SetParent(Transform, keepWorldPlace: false);
        sceneObject.SetActive(false);
        freeObjects.Add(sceneObject);
    }

    static PoolIdentifier Key<T>(object? identifier) => new(typeof(T), identifier);

    List<SceneObject> GetFreeObjects(PoolIdentifier key)
    {
        if (!PooledObjects.TryGetValue(key, out var freeObjects)) PooledObjects[key] = freeObjects = [];
        return freeObjects;
    }

    void Warm(Func<SceneObject> factory, int count, PoolIdentifier key)
    {
        if (count < 1) return;
        var freeObjects = GetFreeObjects(key);
        while (freeObjects.Count < count)
        {
            var newObject = Create(factory, key);
            NotifyEnteringPool(newObject);
            newObject.Transform.SetParent(Transform);
            newObject.SetActive(false);
            freeObjects.Add(newObject);
        }
    }

    SceneObject? TakeFree(PoolIdentifier key)
    {
        if (!PooledObjects.TryGetValue(key, out var freeObjects)) return null;
        while (freeObjects.Count > 0)
        {
            var lastReleased = freeObjects[^1];
            freeObjects.RemoveAt(freeObjects.Count - 1);
            if (lastReleased.IsAlive()) return lastReleased;
        }
        return null;
    }

    SceneObject CreateAndWarn(Func<SceneObject> factory, PoolIdentifier key)
    {
        var newObject = Create(factory, key);
#if DEBUG
        Snitch.LogWarning(() => $"Created instance of '{newObject}' in pool '{Name}' (ran out of prewarmed instances!)");
#endif
        return newObject;
    }

    SceneObject Create(Func<SceneObject> factory, PoolIdentifier key)
    {
        var newObject = factory();
        newObject.Add<VantrelPoolable>(poolable => poolable.SetOrigin(this, key));
        return newObject;
    }

    SceneObject PlaceAndActivate(SceneObject sceneObject, Transform? newParent, Vector3 newPosition)
    {
        sceneObject.Transform.SetParent(newParent, keepWorldPlace: false);
        if (newParent == null) Object.Scene!.Add(sceneObject);
        sceneObject.Transform.Position = newPosition;
        sceneObject.SetActive(true);
        sceneObject.ReinitializeChildren();
        return sceneObject;
    }

    static void NotifyEnteringPool(SceneObject sceneObject)
    {
        var listeners = VantrelListPool<IPoolEntered>.Claim();
        sceneObject.GetAllInChildren(listeners, includeInactive: true);
        foreach (var listener in listeners) listener.OnEnterPool();
        VantrelListPool<IPoolEntered>.Release(listeners);
    }

    /// <summary>Creates a pool below a transform.</summary>
    public class Factory
    {
        public PoolingService Create(Transform transform) =>
            transform.Object.CreateChild($"Pool_{transform.Object.Name}").Add<PoolingService>();
    }

    /// <summary>Creates an empty pool at the root of the context's scene.</summary>
    public class RootObjectFactory(Instantiator TemplateFactory)
    {
        public PoolingService Create() => TemplateFactory.AddComponent<PoolingService>(TemplateFactory.CreateObject("Pool"));
    }
}
