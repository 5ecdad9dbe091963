namespace Vell.Game.LiveEvents;

static class AnnouncementRewardPlacementExtensions
{
    /// <summary>Returns which of the sorted rewards to show.</summary>
    public static int PickIndex(this AnnouncementRewardPlacement placement, int count) =>
        placement.Mode == RewardPlacementMode.FirstReward || count == 0 ? 0 : placement.RandomNumber % count;

    /// <summary>Null if there is no such placement or it has no rewards.</summary>
    public static object? PickReward(this List<AnnouncementRewardPlacement> placements, string placementId, RewardDescriptionService descriptions)
    {
        if (placements.Find(placement => placement.PlacementId == placementId) is not { } placement) return null;
        object[] rewards = [.. descriptions.SortRewards(placement.RewardsToVisualize)];
        return rewards.ElementAtOrDefault(placement.PickIndex(rewards.Length));
    }
}
