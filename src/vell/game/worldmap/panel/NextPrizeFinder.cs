namespace Vell.Game.WorldMap;

/// <summary>Looks ahead for the next present that is worth a journey.</summary>
public sealed class NextPrizeFinder(
    IWorldMapStructureProvider map, WorldMapProgress progress, NodeRewardGenerator rewardGenerator, RewardManager rewardManager)
{
    /// <summary>The present and how many bouts it takes, its own one included; null: nothing more comes.</summary>
    public (IUIItemResource Prize, int Bouts)? FindNext()
    {
        int bouts = 0;
        foreach (var zone in map.GetGalaxy().Zones)
            foreach (var node in zone.Nodes.OfType<IWorldMapNodeEncounterData>())
            {
                if (progress.GetExistingNodeSave(zone.Id, node.Id)?.State == WorldMapNodeState.Complete) continue;
                bouts++;
                var reward = rewardGenerator.GenerateRewardInformation(zone, node, firstTimeReward: true).fixedReward;
                if (rewardManager.GetHighestValueFixedReward(reward) is IUIItemResource prize) return (prize, bouts);
            }
        return null;
    }
}
