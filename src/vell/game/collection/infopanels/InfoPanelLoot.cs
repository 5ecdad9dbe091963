using System.Collections;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>What may be in a crystal: how likely the best stars are, and who has them.</summary>
public sealed class InfoPanelLoot : DepthPanel, IInfoPanel<SelectableLootWrapper>
{
    internal const string Template = "Prefabs/UI/InfoPanelLoot";
    const float DealTime = .25f, RestTime = 5;

    [Authored] public UIRect SpriteArtArea = null!;
    [Authored] public Label InfoName = null!;

    /// <summary>The chances of so many star tiers, best first.</summary>
    [Authored] public List<LootChanceComp> allChanceComps = [];

    /// <summary>As many rewards show at once.</summary>
    [Authored] public List<RewardPreviewPair> rewardFeatures = [];

    [Inject] readonly RewardManager rewardManager = null!;
    [Inject] readonly SelectableElementAssetService assetService = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly CameraDepthSorterCanvas depthHandler = null!;
    [Inject] readonly UISoundManager uiSoundManager = null!;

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
        var best = rewardManager.GetSortedLootRewardsLoadout(lootBase.FixedRewards, lootBase.LotteryRewards).Values.LastOrDefault();
        if (best != null) featureList.AddRange(best.OrderBy(_ => World.Random.Value));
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

    /// <summary>Deals the rewards one after the other, and when there are more than fit, the next ones after a while.</summary>
    IEnumerator RunRewardFeatures()
    {
        do
        {
            foreach (var feature in rewardFeatures.Take(featureList.Count))
            {
                var (item, reward) = featureList[featureIndex++ % featureList.Count];
                // Crystals in crystals have neither.
                reward.TryResolve(out int level, optional: true);
                reward.TryResolve(out SelectableStarTier? tier, optional: true);
                feature.Object.SetActive(true);
                feature.Configure(item, level, tier?.Tier ?? 0);
                feature.Get<Bump>()!.Hit();
                uiSoundManager.PlayMenuSound(UISoundManager.MenuAudio.CarouselSlide);
                yield return new WaitSeconds(DealTime);
            }
            yield return new WaitSeconds(RestTime);
        } while (featureList.Count > rewardFeatures.Count);
    }

    public sealed class Factory(DepthPanelServices services) : InfoPanelFactory<InfoPanelLoot, SelectableLootWrapper>(services, Template)
    {
        /// <summary>For a crystal that nobody owns yet.</summary>
        public InfoPanelLoot Create(Action onClose, ILootBase lootBase) => Open(onClose, panel => panel.Configure(lootBase));
    }
}
