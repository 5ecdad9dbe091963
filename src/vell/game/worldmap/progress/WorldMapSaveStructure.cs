/*
 * Keeps node records in memory in two levels, first by zone and then by node; the Get methods only
 * look up, while the Create methods add whichever level is missing.
 */
namespace Vell.Game.WorldMap;

/// <summary>The records of one galaxy.</summary>
public sealed class WorldMapSaveStructure : IZonePersistence, INodePersistence
{
    readonly Dictionary<string, WorldMapZoneSave> zones = [];

    public WorldMapZoneSave? GetExistingZoneSave(string zoneId) => zones.GetValueOrDefault(zoneId);

    public WorldMapZoneSave CreateZoneSave(string zoneId)
    {
        if (!zones.TryGetValue(zoneId, out var save)) zones.Add(zoneId, save = new());
        return save;
    }

    /// <summary>
    /// Null if either the zone or the node has no record.
    /// </summary>
    public WorldMapNodeSave? GetExistingNodeSave(string zoneId, string nodeId) => GetExistingZoneSave(zoneId)?.GetExistingNodeSave(nodeId);

    public WorldMapNodeSave CreateNodeSave(string zoneId, string nodeId) => CreateZoneSave(zoneId).CreateNodeSave(nodeId);

    /// <summary>
    /// Drops the zone's node records with it. An unknown id changes nothing.
    /// </summary>
    public void DeleteZone(string zoneId) => zones.Remove(zoneId);

    public void Clear() => zones.Clear();
}
