using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>The place of such an icon in its row.</summary>
public sealed class AbilityQueuePlacement : Component
{
    [Inject] readonly AbilityQueueVisual.Factory visualFactory = null!;

    AbilityQueueVisual? visual;

    /// <summary>Of what it stands for; empty while nobody uses it.</summary>
    public Guid Guid { get; private set; }

    public void UpdateAppearance(QueueSegmentVisualInstance instance) => visual?.UpdateAppearance(instance);

    /// <param name="sendLayoutToFront">It becomes the first of the row, not the last.</param>
    /// <param name="sendVisualToFront">Its icon is drawn behind all others.</param>
    public void UpdatePositionAndRearrange(bool sendLayoutToFront, bool sendVisualToFront)
    {
        Move(Transform, sendLayoutToFront);
        if (visual == null) return;
        Move(visual.Transform, sendVisualToFront);
        visual.UpdatePosition();
    }

    /// <summary>The icon leaves; the place stays until nothing is left of the row.</summary>
    public void ReleaseVisual()
    {
        visual?.AnimateOutAndReturnToPool();
        visual = null;
    }

    public void ReturnToPool()
    {
        ReleaseVisual();
        Guid = Guid.Empty;
        Object.Get<VantrelPoolable>()!.Release();
    }

    static void Move(Transform thing, bool toFront)
    {
        if (toFront) thing.SetAsFirstSibling();
        else thing.SetAsLastSibling();
    }

    void Configure(Guid guid, bool isRightSide)
    {
        Guid = guid;
        visual = visualFactory.Create();
        visual.SetSide(isRightSide);
        visual.Transform.SetParent(Transform.Parent!.Parent, keepWorldPlace: false);
        (visual.Transform.LocalScale, visual.Transform.Position) = (Vector3.One, Transform.Position);
        visual.AnimateIn(Transform);
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<AbilityQueuePlacement>(instantiator, pool, poolRoot, AbilityQueueTemplates.Slot, madeInAdvance: 10)
    {
        public AbilityQueuePlacement Create(Guid guid, bool isRightSide, Transform parent)
        {
            var placement = Claim();
            placement.Transform.SetParent(parent, keepWorldPlace: false);
            (placement.Transform.LocalPosition, placement.Transform.LocalScale) = (default, Vector3.One);
            placement.Configure(guid, isRightSide);
            return placement;
        }
    }
}
