using Kestra.Vantrel.Util;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>The slot of a status icon in its row.</summary>
public sealed class StatusEffectQueuePlacement : QueuePlacement<StatusEffectQueueVisual>, IScreenSpaceLocator
{
    [Inject] readonly StatusEffectQueueVisual.Factory visualFactory = null!;

    public Sprite? Sprite { get; private set; }

    /// <summary>Null if a tap does nothing.</summary>
    public TooltipService.Config? TooltipConfig { get; private set; }

    /// <summary>The last known position if the icon is gone, so that an open tooltip stays where it was.</summary>
    public Vector2 ScreenPosition
    {
        get
        {
            if (Object.GetInParents<Canvas>()?.RenderCamera is not { } camera) return field;
            var pixel = camera.WorldToScreen(Transform.Position);
            return field = new(pixel.X, pixel.Y);
        }
    }

    public void UpdatePosition() => Visual?.UpdatePosition();

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : QueuePlacementFactory<StatusEffectQueuePlacement>(instantiator, pool, poolRoot, StatusTemplates.Slot, madeInAdvance: 2)
    {
        public StatusEffectQueuePlacement Create(Sprite? sprite, StatusEffectTooltipConfig? tooltipConfig, bool isRightSide, Transform row)
        {
            var placement = ClaimIn(row);
            placement.Sprite = sprite;
            placement.TooltipConfig = tooltipConfig == null ? null : new(placement, tooltipConfig.Pool, tooltipConfig.Payload);
            placement.Show(placement.visualFactory.Create(placement), isRightSide);
            return placement;
        }
    }
}
