using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>The place of such an icon in its row.</summary>
public sealed class AbilityQueuePlacement : QueuePlacement<AbilityQueueVisual>
{
    [Inject] readonly AbilityQueueVisual.Factory visualFactory = null!;

    /// <summary>Of what it stands for; empty while nobody uses it.</summary>
    public Guid Guid { get; private set; }

    public void UpdateAppearance(QueueSegmentVisualInstance instance) => Visual?.UpdateAppearance(instance);

    /// <param name="sendLayoutToFront">It becomes the first of the row, not the last.</param>
    /// <param name="sendVisualToFront">Its icon is drawn behind all others.</param>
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

    static void Move(Transform thing, bool toFront)
    {
        if (toFront) thing.SetAsFirstSibling();
        else thing.SetAsLastSibling();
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
