/*
 * Draws the icon for one StatusEffectQueuePlacement, which supplies the sprite and the tooltip,
 * and opens that tooltip when the button that StatusTemplates connects to ShowTooltip is tapped.
 */
using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>The icon of a status effect. A tap shows what it means.</summary>
public sealed class StatusEffectQueueVisual : QueueIcon
{
    [Authored] public Button button = null!;

    [InjectOptional] readonly TooltipService? tooltipService;

    StatusEffectQueuePlacement placement = null!;

    public void ShowTooltip()
    {
        if (placement.TooltipConfig is { } tooltip) tooltipService?.ActivateTooltip(tooltip);
    }

    protected override void Appear() => (image.Sprite, button.Interactable) = (placement.Sprite, placement.TooltipConfig != null);

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<StatusEffectQueueVisual>(instantiator, pool, poolRoot, StatusTemplates.Icon, madeInAdvance: 10)
    {
        public StatusEffectQueueVisual Create(StatusEffectQueuePlacement placement)
        {
            var visual = Claim();
            // Appear and ShowTooltip read this field, so it is set before the caller gets the
            // visual. A reused visual would otherwise refer to its previous slot.
            visual.placement = placement;
            return visual;
        }
    }
}
