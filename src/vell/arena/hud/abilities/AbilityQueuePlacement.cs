using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>A slot for an <see cref="AbilityQueueVisual"/> in its row.</summary>
public sealed class AbilityQueuePlacement : QueuePlacement<AbilityQueueVisual>
{
    [Inject] readonly AbilityQueueVisual.Factory visualFactory = null!;

    /// <summary>Identifies what the icon stands for. Empty while the slot isn't used.</summary>
    public Guid Guid { get; private set; }

    public void UpdateAppearance(QueueSegmentVisualInstance instance) => Visual?.UpdateAppearance(instance);

    /// <param name="sendLayoutToFront">Whether to make the slot the first one of the row, instead of the last.</param>
    /// <param name="sendVisualToFront">Whether to draw the icon behind all others, instead of in front of them.</param>
    public void UpdatePositionAndRearrange(bool sendLayoutToFront, bool sendVisualToFront)
    {
        Move(Transform, sendLayoutToFront);
        if (Visual == null) return;
        Move(Visual.Transform, sendVisualToFront);
        Visual.UpdatePosition();
    }

    public override void ReturnToPool()
    {
        Guid = Guid.Empty;
        base.ReturnToPool();
    }

    static void Move(Transform transform, bool toFront)
    {
        if (toFront) transform.SetAsFirstSibling();
        else transform.SetAsLastSibling();
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : QueuePlacementFactory<AbilityQueuePlacement>(instantiator, pool, poolRoot, AbilityQueueTemplates.Slot, madeInAdvance: 10)
    {
        public AbilityQueuePlacement Create(Guid guid, bool isRightSide, Transform row)
        {
            var placement = ClaimIn(row);
            placement.Guid = guid;
            placement.Show(placement.visualFactory.Create(), isRightSide);
            return placement;
        }
    }
}
