namespace Vell.Game.WorldMap;

/// <summary>What a galaxy still has to give.</summary>
public sealed class GalaxyPrizes(WorldMapProgressManager progressManager, NodeRewardGenerator nodeRewardGenerator, RewardManager rewardManager)
{
    /// <summary>The best prize of each bout that the player has not won and that has any but coins and gems, in the order of play.</summary>
    public IEnumerable<(IFixedRewards All, IUIItemResource Best)> StillToWin(IWorldMapData galaxy)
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
