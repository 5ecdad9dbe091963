using Kestra.Vantrel.Util;

namespace Vell.Game.Rewards;

/// <summary>One of the prizes in the ring around a crystal. A hero and an alien who come together have a card each.</summary>
public sealed class UnlockPanelRewardPreviewComp : Component
{
    internal const string Template = "Prefabs/UI/UnlockPanelRewardPreviewComp", Rotating = "UnlockPanelIconCompRotating";

    [Authored] public Animator animator = null!;
    [Authored] public RewardPreviewCard card = null!;
    [Authored] public RewardPreviewCard secondCard = null!;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly VellScriptableDatabase scriptableDatabase = null!;

    public void Configure(IUIItemResource item, int level, int tier)
    {
        var set = item as SetBaseScriptable;
        card.Configure(set == null ? item : scriptableDatabase.AllCharacterBaseList[set.CharacterID], level, tier);
        secondCard.Object.SetActive(set != null);
        if (set != null) secondCard.Configure(scriptableDatabase.AllAlienBaseList[set.TorkID], level, tier);
    }

    public void ReturnToPool()
    {
        card.Clean();
        secondCard.Clean();
        pool.Release(this);
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<UnlockPanelRewardPreviewComp>(instantiator, pool, poolRoot, Template, madeInAdvance: 0)
    {
        public UnlockPanelRewardPreviewComp Create(UIRect parent)
        {
            var preview = Claim();
            preview.Transform.SetParent(parent, keepWorldPlace: false);
            preview.Transform.LocalPosition = Vector3.Zero;
            return preview;
        }
    }
}
