using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

/// <summary>Creates pooled copies of a template. Some are made in advance, so that a full list opens without delay.</summary>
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
