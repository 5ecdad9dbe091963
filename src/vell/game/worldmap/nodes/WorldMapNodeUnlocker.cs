namespace Vell.Game.WorldMap;

/// <summary>Unlocks the node after a completed one, and signals when the way to the next zone is open.</summary>
public sealed class WorldMapNodeUnlocker : VantrelInitializableBehaviour
{
    [Inject] readonly IZoneTransitions zoneTransitions = null!;
    [Inject] readonly IWorldMapStructureProvider worldMap = null!;
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly WorldMapProgress galaxyProgress = null!;

    VellMapZone? currentZone;

    /// <summary>Unlocks the nodes of the current zone whose previous node is complete, and its first node if the way to the zone is open.</summary>
    /// <param name="silently">Whether to skip the animations. The first node of a zone always has them.</param>
    public void ScanForAndUnlockNodes(bool silently)
    {
        if (currentZone == null) return;
        Snitch.Log("Scanning for newly unlocked nodes in the current zone...");
        var nodes = currentZone.Nodes;
        if (nodes.Count == 0) return;
        if (nodes[0].State == WorldMapNodeState.Locked && IsPreviousZoneComplete())
            Unlock(nodes[0], $"Unlocking first node ({nodes[0].Id}) of current zone ({currentZone.Id})...", silently: false);
        for (int index = 1; index < nodes.Count; index++)
        {
            var (node, previous) = (nodes[index], nodes[index - 1]);
            if (node.State == WorldMapNodeState.Locked && previous.State == WorldMapNodeState.Complete)
                Unlock(node, $"Unlocking node ({node.Id}) because previous node ({previous.Id}) is complete...", silently);
        }
    }

    protected override void InitializedThenEnabled()
    {
        zoneTransitions.OnTransitionIntoZoneFinished += EnterZone;
        signalBus.Subscribe<NodeCompletedSignal>(NodeCompleted);
    }

    protected override void Deactivated()
    {
        zoneTransitions.OnTransitionIntoZoneFinished -= EnterZone;
        signalBus.Unsubscribe<NodeCompletedSignal>(NodeCompleted);
    }

    bool IsPreviousZoneComplete() => worldMap.GetPreviousZone(currentZone!.Id)?.Nodes is not [.., var last] || last.State == WorldMapNodeState.Complete;

    void Unlock(VellMapNode node, string logMessage, bool silently)
    {
        Snitch.Log(logMessage);
        node.Unlock(silently);
        galaxyProgress.SetNodeToFocusOn(currentZone!.Id, node.Id);
    }

    void EnterZone(VellMapZone zone)
    {
        currentZone = zone;
        ScanForAndUnlockNodes(silently: true);
    }

    void NodeCompleted(NodeCompletedSignal signal)
    {
        ScanForAndUnlockNodes(silently: false);
        if (currentZone?.Nodes is [.., var last] && last == signal.mapNode && worldMap.GetNextZone(currentZone.Id) != null)
            signalBus.Fire<NextZoneUnlockedSignal>();
    }
}
