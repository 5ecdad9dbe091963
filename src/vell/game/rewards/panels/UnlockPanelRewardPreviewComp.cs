/*
 * Represents one pooled prize of the ring. The factory claims it and centres it on its parent, the
 * panel then configures the cards and starts the animation at an offset, and ReturnToPool ends its
 * use.
 */
using Kestra.Vantrel.Util;

namespace Vell.Game.Rewards;

/// <summary>One of the prizes in the ring around a crystal.</summary>
public sealed class UnlockPanelRewardPreviewComp : Component
{
    internal const string Template = "Prefabs/UI/UnlockPanelRewardPreviewComp", RotatingState = "UnlockPanelIconCompRotating";

    [Authored] public Animator animator = null!;
    [Authored] public RewardPreviewPair cards = null!;

    /// <summary>Replaces the cards if they would give away the prize.</summary>
    [Authored] public SceneObject secret = null!;

    [Inject] readonly PoolingService pool = null!;

    public void ReturnToPool()
    {
        // Cleaned before the release, because another claim can receive this object afterwards.
        cards.Clean();
        pool.Release(this);
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<UnlockPanelRewardPreviewComp>(instantiator, pool, poolRoot, Template, madeInAdvance: 0)
    {
        public UnlockPanelRewardPreviewComp Create(UIRect parent)
        {
            var preview = Claim();
            preview.Transform.SetParent(parent, keepWorldPlace: false);
            // The object may have been moved around the ring in an earlier use, so its position is
            // reset.
            preview.Transform.LocalPosition = Vector3.Zero;
            return preview;
        }
    }
}
