/*
 * On activation, finds the placement with the matching id, works out which of its sorted rewards
 * to describe, and has the reward service write the texts for that index.
 */
namespace Vell.Game.LiveEvents;

/// <summary>Writes the title and the description of the reward with the same placement id.</summary>
public sealed class LiveOpsBannerFixedRewardDescriber : Component
{
    [Authored] public string PlacementId = "";
    [Authored] public Label? TitleText;
    [Authored] public Label? DescriptionText;

    /// <summary>Shown only if there is a reward.</summary>
    [Authored] internal SceneObject? rewardArea;

    [Inject] readonly List<AnnouncementRewardPlacement> placements = [];
    [Inject] readonly RewardDescriptionService rewardDescriptionService = null!;

    protected override void Activated()
    {
        var placement = placements.Find(placement => placement.PlacementId == PlacementId);
        rewardArea?.SetActive(placement != null);
        if (placement == null) return;
        var rewards = placement.RewardsToVisualize;
        // PickIndex gives 0 for FirstReward or an empty list, otherwise RandomNumber % count: 7
        // with 3 rewards gives 1. PickReward counts the sorted rewards in the same way, so change
        // both together or texts and picture may disagree.
        int index = placement.PickIndex(rewardDescriptionService.SortRewards(rewards).Count());
        if (TitleText != null) TitleText.Text = rewardDescriptionService.CreateTitleFromRewards(placement.TitleTextLocOverride, rewards, index);
        if (DescriptionText != null)
            DescriptionText.Text = rewardDescriptionService.CreateDescriptionFromRewards(placement.DescriptionTextLocOverride, rewards, index);
    }
}
