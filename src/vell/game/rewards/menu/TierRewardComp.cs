using Kestra.Vantrel.Util;

namespace Vell.Game.Rewards;

/// <summary>The pictures of everything that a crystal can contain in one star tier. Instances are pooled.</summary>
public sealed class TierRewardComp : VantrelInitializableBehaviour, ITierProvider
{
    internal const string Template = "Prefabs/UI/TierReward";

    /// <summary>The first holder, from which the others are copied. Each picture is placed in the second child of its holder.</summary>
    [Authored] public UIRect AvatarHolderTemplate = null!;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly FillableSlotAvatarSprite.Factory avatarFactory = null!;

    readonly List<UIRect> activeAvatarHolders = [];
    readonly List<IFillableSlotAvatar> activeAvatars = [];

    /// <summary>Raised with the actual tier. <see cref="CurrentTier"/> is always 1.</summary>
    public event Action<int>? OnTierUpdate;

    public int CurrentTier => 1;

    public void Configure(IReadOnlyList<IUIItemResource> avatars, int tier)
    {
        Initialize();
        AvatarHolderTemplate.Object.SetActive(avatars.Count > 0);
        while (activeAvatarHolders.Count < avatars.Count)
            activeAvatarHolders.Add(instantiator.Copy(AvatarHolderTemplate, AvatarHolderTemplate.Parent));
        // The first holder is kept, because the others are copied from it.
        while (activeAvatarHolders.Count > Math.Max(1, avatars.Count))
        {
            activeAvatarHolders[^1].Object.Destroy();
            activeAvatarHolders.RemoveAt(activeAvatarHolders.Count - 1);
        }
        for (int i = 0; i < avatars.Count; i++)
            activeAvatars.Add(avatarFactory.Create(avatars[i].SimpleWeakAsset, (UIRect)activeAvatarHolders[i][1], sizeByMinWidthOrHeight: true));
        OnTierUpdate?.Invoke(tier);
    }

    public void ReturnToPool()
    {
        for (int i = activeAvatars.Count - 1; i >= 0; i--) activeAvatars[i].ReturnToPool();
        activeAvatars.Clear();
        pool.Release(this);
    }

    protected override void Initialized() => activeAvatarHolders.Add(AvatarHolderTemplate);

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<TierRewardComp>(instantiator, pool, poolRoot, Template, madeInAdvance: 0)
    {
        public TierRewardComp Create(Transform parent, IReadOnlyList<IUIItemResource> avatars, int tier)
        {
            var tierReward = Claim();
            tierReward.Transform.SetParent(parent, keepWorldPlace: false);
            tierReward.Transform.LocalScale = Vector3.One;
            tierReward.Configure(avatars, tier);
            return tierReward;
        }
    }
}
