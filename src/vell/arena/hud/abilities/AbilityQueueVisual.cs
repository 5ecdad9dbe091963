using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>The icon of something that waits for its turn. It fills as that is charged.</summary>
public sealed class AbilityQueueVisual : QueueIcon
{
    /// <summary>Of a fill that is neither empty nor full: so much is always seen at both ends.</summary>
    const float Ends = .15f;

    /// <summary>What is still missing.</summary>
    [Authored] public Image bgImage = null!;

    public void UpdateAppearance(QueueSegmentVisualInstance instance)
    {
        float part = (float)instance.FillPercent;
        float fill = part is 0 or 1 ? part : float.Lerp(Ends, 1 - Ends, part);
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
