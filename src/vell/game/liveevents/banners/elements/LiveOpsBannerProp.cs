using Vell.Game.Menu;

namespace Vell.Game.LiveEvents;

/// <summary>Shows the reward with the same placement id as an animated object, if it is a crystal or a currency.</summary>
public sealed class LiveOpsBannerProp : PropContainerBase, ILiveOpsBannerLifetimeListener
{
    [Authored] public string PlacementId = "";

    /// <summary>The place, rotation and scale of a crystal and of a currency. Their art is one unit wide, so the scale is also the width.</summary>
    [Authored] public Vector3 lootOffsetPosition, lootOffsetRotation, currencyOffsetPosition, currencyOffsetRotation;
    [Authored] public Vector3 lootOffsetScale = Vector3.One, currencyOffsetScale = Vector3.One;

    /// <summary>Shown instead, if the reward has no animated object.</summary>
    [Authored] internal SceneObject? fallback;

    [Inject] readonly List<AnnouncementRewardPlacement> placements = [];
    [Inject] readonly RewardDescriptionService rewardDescriptionService = null!;
    [Inject] readonly VellScriptableDatabase scriptableDatabase = null!;
    [Inject] readonly IAssetRetrievalService assets = null!;
    [Inject] readonly Instantiator instantiator = null!;

    public void BeforeFinish() => Deactivate();

    protected override void Created()
    {
        var avatar = placements.PickReward(PlacementId, rewardDescriptionService) switch
        {
            Currency currency => CreateProp(rewardDescriptionService.GetComplexAsset(currency), currencyOffsetPosition, currencyOffsetRotation, currencyOffsetScale),
            FixedLootReward loot => CreateProp(
                scriptableDatabase.GetLootBase(loot.lootID)?.ComplexWeakAsset, lootOffsetPosition, lootOffsetRotation, lootOffsetScale),
            _ => null,
        };
        fallback?.SetActive(avatar == null);
        if (avatar == null) return;
        Activate(avatar.Value);
        avatar.Value.Prop.PlayAnimation(AnimatorProp.Rejoices);
    }

    Avatar? CreateProp(IWeakAssetReference? art, Vector3 position, Vector3 rotation, Vector3 scale)
    {
        if (art == null || assets.LoadAssetFromWeakReference<SceneObject>(art) is not { } template) return null;
        var copy = instantiator.Copy(template, Transform);
        copy.SetLayer(Layers.UI, includeChildren: true);
        (copy.Transform.LocalPosition, copy.Transform.LocalEulerAngles, copy.Transform.LocalScale) = (position, rotation, scale);
        return copy.GetInChildren<AnimatorProp>() is { } prop ? new(copy, prop) : null;
    }
}
