namespace Vell.Game.WorldMap;

/// <summary>
/// The player's progress in one galaxy, the results that the map has yet to show, and the node where it should open. Only kept in
/// memory, because the server stores the states.
/// </summary>
public sealed class WorldMapProgress(IWorldMapData mapData) : IZonePersistence, INodePersistence
{
    public readonly record struct ZoneAndNode(string? ZoneId, string? NodeId);

    readonly WorldMapSaveStructure saves = new();
    readonly Queue<WorldMapEncounterResult> pendingEncounterResults = [];

    public IWorldMapData MapData => mapData;
    public string MapId { get; } = mapData.GalaxyId;
    public string? ZoneIdToFocusOn { get; private set; }
    public string? NodeIdToFocusOn { get; private set; }

    public WorldMapZoneSave? GetExistingZoneSave(string zoneId) => saves.GetExistingZoneSave(zoneId);
    public WorldMapZoneSave CreateZoneSave(string zoneId) => saves.CreateZoneSave(zoneId);
    public WorldMapNodeSave? GetExistingNodeSave(string zoneId, string nodeId) => saves.GetExistingNodeSave(zoneId, nodeId);
    public WorldMapNodeSave CreateNodeSave(string zoneId, string nodeId) => saves.CreateNodeSave(zoneId, nodeId);

    public void SetNodeToFocusOn(string? zoneId, string? nodeId) => (ZoneIdToFocusOn, NodeIdToFocusOn) = (zoneId, nodeId);

    /// <summary>The same result may arrive twice: from the battle itself, and with the server's response.</summary>
    public void PushEncounterResult(WorldMapEncounterResult result) => pendingEncounterResults.Enqueue(result);

    /// <summary>Removes and returns the oldest result. Null if there is none.</summary>
    public WorldMapEncounterResult? PopEncounterResult() => pendingEncounterResults.TryDequeue(out var result) ? result : null;

    /// <summary>Also true if the map has yet to show the victory.</summary>
    public bool HasWon(string zoneId, string nodeId)
    {
        if (GetExistingNodeSave(zoneId, nodeId)?.State == WorldMapNodeState.Complete) return true;
        foreach (var result in pendingEncounterResults)
            if (result.Outcome == EncounterOutcome.win && result.ZoneId == zoneId && result.NodeId == nodeId) return true;
        return false;
    }

    public void ClearAllProgress()
    {
        saves.Clear();
        pendingEncounterResults.Clear();
        SetNodeToFocusOn(zoneId: null, nodeId: null);
    }

    /// <summary>Keeps the results that the map has yet to show.</summary>
    public void DeleteZoneProgress(string zoneId) => saves.DeleteZone(zoneId);

    public int NumberOfCompletedNodes() => EnumerateCompletedNodes().Count();

    /// <summary>Returns the last completed node in playing order, even if nodes before it aren't completed.</summary>
    public ZoneAndNode GetLastBeatenZoneAndNode() => EnumerateCompletedNodes().LastOrDefault();

    IEnumerable<ZoneAndNode> EnumerateCompletedNodes() =>
        from zone in mapData.Zones
        from node in zone.Nodes
        where GetExistingNodeSave(zone.Id, node.Id)?.State == WorldMapNodeState.Complete
        select new ZoneAndNode(zone.Id, node.Id);
}
