using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

/// <summary>A hero's picture says everything by itself.</summary>
public sealed class SelectionButtonInfoCharacter : Component, ISelectionButtonInfo
{
    internal const string Template = "Prefabs/UI/SelectionButtonInfoCharacter";

    [Inject] readonly PoolingService pool = null!;

    public void SetDarken(float setTo) { }

    public void ReturnToPool() => pool.Release(this);

    /// <summary>Hands out pooled signs.</summary>
    public sealed class Factory
    {
        readonly Instantiator instantiator;
        readonly PoolingService pool;
        readonly Transform poolRoot;

        public Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        {
            (this.instantiator, this.pool, this.poolRoot) = (instantiator, pool, poolRoot);
            pool.Warm(Instantiate, 10);
        }

        public ISelectionButtonInfo Create(ITierProvider tierProvider, ILevelProvider levelProvider, IEnergyReadingSource? energySource,
            UIRect parent, CameraDepthSorterCanvas? depthHandler, bool highRes) => pool.Claim(Instantiate, poolRoot, Vector3.Zero).PlaceOn(parent);

        SelectionButtonInfoCharacter Instantiate() => instantiator.Copy<SelectionButtonInfoCharacter>(Template);
    }
}
