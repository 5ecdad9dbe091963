namespace Vell.Game.WorldMap;

/// <summary>Finds the player's next reward that isn't just currency.</summary>
public sealed class NextPrizeFinder(
    IWorldMapStructureProvider map, WorldMapProgress progress, NodeRewardGenerator rewardGenerator, RewardManager rewardManager)
{
    /// <summary>Returns the reward and the number of battles until the player gets it, including the one that gives it. Null if there are no more rewards.</summary>
    public (IUIItemResource Prize, int Battles)? FindNext()
    {
        int battles = 0;
        foreach (var zone in map.GetGalaxy().Zones)
            foreach (var node in zone.Nodes.OfType<IWorldMapNodeEncounterData>())
            {
                if (progress.GetExistingNodeSave(zone.Id, node.Id)?.State == WorldMapNodeState.Complete) continue;
                battles++;
                var reward = rewardGenerator.GenerateRewardInformation(zone, node, firstTimeReward: true).fixedReward;
                if (rewardManager.GetHighestValueFixedReward(reward) is IUIItemResource prize) return (prize, battles);
            }
        return null;
    }
}
