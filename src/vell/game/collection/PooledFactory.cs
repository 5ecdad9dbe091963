using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

/// <summary>Hands out copies of a template that come back to a pool. Some are made in advance, so that a full list opens at once.</summary>
public abstract class PooledFactory<T> where T : Component
{
    readonly PoolingService pool;
    readonly Transform poolRoot;
    readonly Func<T> make;

    protected PooledFactory(Instantiator instantiator, PoolingService pool, Transform poolRoot, string template, int madeInAdvance)
    {
        (this.pool, this.poolRoot) = (pool, poolRoot);
        make = () => instantiator.Copy<T>(template);
        pool.Warm(make, madeInAdvance);
    }

    protected T Claim() => pool.Claim(make, poolRoot, Vector3.Zero);
}
