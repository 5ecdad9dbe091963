namespace Vell.Game.LiveEvents;

static class AnnouncementRewardPlacementExtensions
{
    /// <summary>Which of the sorted rewards the placement wants to be seen.</summary>
    public static int PickIndex(this AnnouncementRewardPlacement placement, int count) =>
        placement.Mode == RewardPlacementMode.FirstReward || count == 0 ? 0 : placement.RandomNumber % count;

    /// <summary>Null: there is no such placement, or nothing in it.</summary>
    public static object? PickReward(this List<AnnouncementRewardPlacement> placements, string placementId, RewardDescriptionService descriptions)
    {
        if (placements.Find(placement => placement.PlacementId == placementId) is not { } placement) return null;
        object[] rewards = [.. descriptions.SortRewards(placement.RewardsToVisualize)];
        return rewards.ElementAtOrDefault(placement.PickIndex(rewards.Length));
    }
}
