using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>The icon of a queue entry. It fills up as the entry is charged.</summary>
public sealed class AbilityQueueVisual : QueueIcon
{
    /// <summary>How much of the full part and of the missing part is always visible, unless the icon is completely full or empty.</summary>
    const float MinVisiblePart = .15f;

    /// <summary>Shows the part that is still missing.</summary>
    [Authored] public Image bgImage = null!;

    public void UpdateAppearance(QueueSegmentVisualInstance instance)
    {
        float part = (float)instance.FillPercent;
        float fill = part is 0 or 1 ? part : float.Lerp(MinVisiblePart, 1 - MinVisiblePart, part);
        bgImage.Object.SetActive(part < 1);
        bgImage.Sprite = image.Sprite = instance.QueueSegmentVisual.Sprite;
        (image.FillAmount, bgImage.FillAmount) = (fill, 1 - fill);
    }

    protected override void Appear() { }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<AbilityQueueVisual>(instantiator, pool, poolRoot, AbilityQueueTemplates.Icon, madeInAdvance: 10)
    {
        public AbilityQueueVisual Create() => Claim();
    }
}
