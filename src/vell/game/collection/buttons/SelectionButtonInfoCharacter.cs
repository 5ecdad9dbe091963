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
    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<SelectionButtonInfoCharacter>(instantiator, pool, poolRoot, Template, madeInAdvance: 10)
    {
        public ISelectionButtonInfo Create(ITierProvider tierProvider, ILevelProvider levelProvider, IEnergyReadingSource? energySource,
            UIRect parent, CameraDepthSorterCanvas? depthHandler, bool highRes) => Claim().PlaceOn(parent);
    }
}
