namespace Kestra.Vantrel.Util;

/// <summary>Marks an object that was created by a pool, so that it can be returned there.</summary>
public class VantrelPoolable : Component
{
    // The key under which the pool stores the object. A claim for the same type has to find it again.
    PoolIdentifier key;

    public PoolingService Origin { get; private set; } = null!;

    public void Release() => Origin.Release(Object, key);

    internal void SetOrigin(PoolingService origin, PoolIdentifier poolKey) => (Origin, key) = (origin, poolKey);
}
