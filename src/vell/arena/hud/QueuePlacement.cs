using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>A slot for an icon in a row.</summary>
public abstract class QueuePlacement<TIcon> : Component where TIcon : QueueIcon
{
    protected TIcon? Visual { get; private set; }

    /// <summary>Lets the icon leave. The slot stays until it is returned to the pool.</summary>
    public void ReleaseVisual()
    {
        Visual?.AnimateOutAndReturnToPool();
        Visual = null;
    }

    public virtual void ReturnToPool()
    {
        ReleaseVisual();
        Object.Get<VantrelPoolable>()!.Release();
    }

    protected void Show(TIcon icon, bool isRightSide)
    {
        Visual = icon;
        icon.SetSide(isRightSide);
        // Beside the row and not in it, so that the row's layout doesn't move the icon.
        icon.Transform.SetParent(Transform.Parent!.Parent, keepWorldPlace: false);
        (icon.Transform.LocalScale, icon.Transform.Position) = (Vector3.One, Transform.Position);
        icon.AnimateIn(Transform);
    }
}

/// <summary>Creates slots at the end of a row.</summary>
public abstract class QueuePlacementFactory<T>(Instantiator instantiator, PoolingService pool, Transform poolRoot, string template, int madeInAdvance)
    : PooledFactory<T>(instantiator, pool, poolRoot, template, madeInAdvance) where T : Component
{
    protected T ClaimIn(Transform row)
    {
        var placement = Claim();
        placement.Transform.SetParent(row, keepWorldPlace: false);
        (placement.Transform.LocalPosition, placement.Transform.LocalScale) = (default, Vector3.One);
        return placement;
    }
}
