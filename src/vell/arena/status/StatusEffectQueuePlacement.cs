using Kestra.Vantrel.Util;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>The place of a status icon in its row.</summary>
public sealed class StatusEffectQueuePlacement : Component, IScreenSpaceLocator
{
    [Inject] readonly StatusEffectQueueVisual.Factory visualFactory = null!;

    StatusEffectQueueVisual? visual;

    public Sprite? Sprite { get; private set; }

    /// <summary>Null: a tap does nothing.</summary>
    public TooltipService.Config? TooltipConfig { get; private set; }

    public Vector2 ScreenPosition
    {
        get
        {
            var place = Object.GetInParents<Canvas>()!.ShownBy!.WorldToScreen(Transform.Position);
            return new(place.X, place.Y);
        }
    }

    public void UpdatePosition() => visual?.UpdatePosition();

    public void ReturnToPool()
    {
        visual?.AnimateOutAndReturnToPool();
        visual = null;
        Object.Get<VantrelPoolable>()!.Release();
    }

    /// <summary>The icon moves freely above the row.</summary>
    void Configure(bool isRightSide)
    {
        visual = visualFactory.Create(this);
        visual.Transform.SetParent(Transform.Parent!.Parent, keepWorldPlace: false);
        (visual.Transform.LocalScale, visual.Transform.Position) = (Vector3.One, Transform.Position);
        visual.SetSide(isRightSide);
        visual.AnimateIn(Transform);
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<StatusEffectQueuePlacement>(instantiator, pool, poolRoot, StatusTemplates.Slot, madeInAdvance: 2)
    {
        public StatusEffectQueuePlacement Create(Sprite? sprite, StatusEffectTooltipConfig? tooltipConfig, bool isRightSide, Transform row)
        {
            var placement = Claim();
            placement.Transform.SetParent(row, keepWorldPlace: false);
            (placement.Transform.LocalPosition, placement.Transform.LocalScale) = (default, Vector3.One);
            placement.Sprite = sprite;
            placement.TooltipConfig = tooltipConfig == null ? null : new(placement, tooltipConfig.Pool, tooltipConfig.Payload);
            placement.Configure(isRightSide);
            return placement;
        }
    }
}
