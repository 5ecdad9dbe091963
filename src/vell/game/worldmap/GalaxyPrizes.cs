namespace Vell.Game.WorldMap;

/// <summary>Finds the prizes that the player can still win in a galaxy.</summary>
public sealed class GalaxyPrizes(WorldMapProgressManager progressManager, NodeRewardGenerator nodeRewardGenerator, RewardManager rewardManager)
{
    /// <summary>Returns the best prize of each battle that the player hasn't won yet, in playing order. Skips battles that only give coins and gems.</summary>
    public IEnumerable<(IFixedRewards All, IUIItemResource Best)> GetRemainingPrizes(IWorldMapData galaxy)
    {
        var progress = progressManager.GetExistingMapProgress(galaxy.GalaxyId);
        return from zone in galaxy.Zones
               from node in zone.Nodes.OfType<IWorldMapNodeEncounterData>()
               where progress?.GetExistingNodeSave(zone.Id, node.Id)?.State != WorldMapNodeState.Complete
               let prizes = nodeRewardGenerator.GenerateRewardInformation(zone, node, firstTimeReward: true).fixedReward
               let best = rewardManager.GetHighestValueFixedReward(prizes) as IUIItemResource
               where best != null
               select (prizes, best);
    }
}
