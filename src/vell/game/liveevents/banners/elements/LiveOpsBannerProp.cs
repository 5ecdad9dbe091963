using Vell.Game.Menu;

namespace Vell.Game.LiveEvents;

/// <summary>Shows the reward with the same placement id as a thing that moves: a crystal or a currency.</summary>
public sealed class LiveOpsBannerProp : PropContainerBase, ILiveOpsBannerLifetimeListener
{
    [Authored] public string PlacementId = "";
    [Authored] public Vector3 lootOffsetPosition, lootOffsetRotation, currencyOffsetPosition, currencyOffsetRotation;
    [Authored] public Vector3 lootOffsetScale = Vector3.One, currencyOffsetScale = Vector3.One;

    /// <summary>There only for rewards that don't move.</summary>
    [Authored] internal SceneObject? otherwise;

    [Inject] readonly List<AnnouncementRewardPlacement> placements = [];
    [Inject] readonly RewardDescriptionService rewardDescriptionService = null!;
    [Inject] readonly VellScriptableDatabase scriptableDatabase = null!;
    [Inject] readonly IAssetRetrievalService assets = null!;
    [Inject] readonly Instantiator instantiator = null!;

    public void BeforeFinish() => Deactivate();

    protected override void Created()
    {
        var made = placements.PickReward(PlacementId, rewardDescriptionService) switch
        {
            Currency currency => Make(rewardDescriptionService.GetComplexAsset(currency), currencyOffsetPosition, currencyOffsetRotation, currencyOffsetScale),
            FixedLootReward loot => Make(
                scriptableDatabase.GetLootBase(loot.lootID)?.ComplexWeakAsset, lootOffsetPosition, lootOffsetRotation, lootOffsetScale),
            _ => null,
        };
        otherwise?.SetActive(made == null);
        if (made == null) return;
        Activate(made.Value);
        made.Value.Prop.PlayAnimation(AnimatorProp.Rejoices);
    }

    Avatar? Make(IWeakAssetReference? art, Vector3 position, Vector3 rotation, Vector3 scale)
    {
        if (art == null || assets.LoadAssetFromWeakReference<SceneObject>(art) is not { } template) return null;
        var made = instantiator.Copy(template, Transform);
        made.SetLayer(Layers.UI, includeChildren: true);
        (made.Transform.LocalPosition, made.Transform.LocalEulerAngles, made.Transform.LocalScale) = (position, rotation, scale);
        return made.GetInChildren<AnimatorProp>() is { } prop ? new(made, prop) : null;
    }
}
