namespace Kestra.Vantrel.Util;

/// <summary>Marks an object made by a pool, so that it finds its way back.</summary>
public class VantrelPoolable : Component
{
    // Where it is filed: a typed claim must find the object again.
    PoolIdentifier key;

    public PoolingService Origin { get; private set; } = null!;

    public void Release() => Origin.Release(Object, key);

    internal void SetOrigin(PoolingService origin, PoolIdentifier filedUnder) => (Origin, key) = (origin, filedUnder);
}
