using System.Collections;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>The page about a crystal: the chances of the best star tiers, and all rewards of the very best one.</summary>
public sealed class InfoPanelLoot : DepthPanel, IInfoPanel<SelectableLootWrapper>
{
    internal const string Template = "Prefabs/UI/InfoPanelLoot";

    /// <summary>Seconds between two cards, and until the next cards replace them.</summary>
    const float DealTime = .25f, RestTime = 5;

    [Authored] public UIRect SpriteArtArea = null!;
    [Authored] public Label InfoName = null!;

    /// <summary>One for each of the best star tiers, in descending order.</summary>
    [Authored] public List<LootChanceComp> allChanceComps = [];

    /// <summary>The cards for the rewards that are visible at once.</summary>
    [Authored] public List<RewardPreviewPair> rewardFeatures = [];

    [Inject] readonly RewardManager rewardManager = null!;
    [Inject] readonly SelectableElementAssetService assetService = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly CameraDepthSorterCanvas depthHandler = null!;
    [Inject] readonly UISoundManager uiSoundManager = null!;

    /// <summary>All rewards of the best star tier, in random order.</summary>
    readonly List<KeyValuePair<IUIItemResource, ILotteryReward>> featureList = [];
    IFillableSlotAvatar? currentAvatar;
    Routine? featureRollRoutine;
    int featureIndex;

    public void Configure(SelectableLootWrapper element) => Configure(element.LootInstance.LootBase);

    public void Configure(ILootBase lootBase)
    {
        currentAvatar = assetService.CreateLootAvatar(lootBase, SpriteArtArea, depthHandler);
        InfoName.Text = localizationHelper.GetName(lootBase);
        var chances = lootBase.GetTopLootChances(allChanceComps.Count);
        for (int i = 0; i < allChanceComps.Count; i++) allChanceComps[i].Configure(i < chances.Count ? chances[i] : null);

        featureIndex = 0;
        featureList.Clear();
        // The star tiers are in ascending order.
        var bestRewards = rewardManager.GetSortedLootRewardsLoadout(lootBase.FixedRewards, lootBase.LotteryRewards).Values.LastOrDefault();
        if (bestRewards != null) featureList.AddRange(bestRewards.OrderBy(_ => World.Random.Value));
        foreach (var feature in rewardFeatures) feature.Object.SetActive(false);
    }

    protected override void AfterActivation(PanelActivationContext context)
    {
        base.AfterActivation(context);
        StartRoutine(ref featureRollRoutine, RunRewardFeatures());
    }

    protected override void AfterInactivation(PanelDeactivationContext context)
    {
        base.AfterInactivation(context);
        StopRoutine(featureRollRoutine);
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        currentAvatar?.ReturnToPool();
        currentAvatar = null;
        foreach (var feature in rewardFeatures) feature.Clean();
    }

    /// <summary>Reveals the rewards one after the other. If there are more than fit, they are replaced by the next ones after a while.</summary>
    IEnumerator RunRewardFeatures()
    {
        do
        {
            foreach (var feature in rewardFeatures.Take(featureList.Count))
            {
                var (item, reward) = featureList[featureIndex++ % featureList.Count];
                // A crystal as a reward has neither a level nor a star tier.
                reward.TryResolve(out int level, optional: true);
                reward.TryResolve(out SelectableStarTier? tier, optional: true);
                feature.Object.SetActive(true);
                feature.Configure(item, level, tier?.Tier ?? 0);
                feature.Get<Bump>()!.Play();
                uiSoundManager.PlayMenuSound(UISoundManager.MenuAudio.CarouselSlide);
                yield return new WaitSeconds(DealTime);
            }
            yield return new WaitSeconds(RestTime);
        } while (featureList.Count > rewardFeatures.Count);
    }

    public sealed class Factory(DepthPanelServices services) : InfoPanelFactory<InfoPanelLoot, SelectableLootWrapper>(services, Template)
    {
        /// <summary>Opens the page for a crystal that the player doesn't own.</summary>
        public InfoPanelLoot Create(Action onClose, ILootBase lootBase) => Open(onClose, panel => panel.Configure(lootBase));
    }
}
