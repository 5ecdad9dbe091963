/*
 * Builds the zones and nodes of one galaxy and then answers lookups by zone and node id.
 * InitializeGalaxy tears down the old nodes, then walks the zone data in order and calls
 * CreateNodes for each zone. The order of the list is the order of the planets, which the previous
 * and next lookups rely on.
 */
namespace Vell.Game.WorldMap;

/// <summary>Creates the zones and nodes of a galaxy from its data. Whatever can't be created is logged and skipped.</summary>
public sealed class VellWorldMapInitializer : Component, IWorldMapStructureProvider
{
    [Inject] readonly VellMapZoneFactory zoneFactory = null!;
    [Inject] readonly EncounterNodeFactory encounterNodeFactory = null!;

    readonly List<VellMapZone> zones = [];
    IWorldMapData galaxy = null!;

    public GameMode GameMode { get; private set; }
    public string GalaxyId => galaxy.GalaxyId;
    public IReadOnlyList<VellMapZone> Zones => zones;

    public IWorldMapData GetGalaxy() => galaxy;
    public VellMapZone? GetZone(string zoneId) => zones.Find(zone => zone.Id == zoneId);
    public VellMapNode? GetNode(string zoneId, string nodeId) => GetZone(zoneId)?.GetNode(nodeId);
    /// <summary>
    /// An unknown id gives index -2 here and the first zone gives -1; ElementAtOrDefault turns both
    /// into null.
    /// </summary>
    public VellMapZone? GetPreviousZone(string zoneId) => zones.ElementAtOrDefault(IndexOf(zoneId) - 1);
    /// <summary>
    /// Without the check, an unknown id (-1) would lead to index 0 and wrongly return the first
    /// zone.
    /// </summary>
    public VellMapZone? GetNextZone(string zoneId) => IndexOf(zoneId) is >= 0 and var index ? zones.ElementAtOrDefault(index + 1) : null;

    /// <summary>Replaces the galaxy that was open before.</summary>
    public void InitializeGalaxy(IWorldMapData galaxy, GameMode gameMode)
    {
        foreach (var node in zones.SelectMany(static zone => zone.Nodes))
        {
            node.Hide();
            node.Object.Destroy();
        }
        zones.Clear();
        (this.galaxy, GameMode) = (galaxy, gameMode);
        int nodesBefore = 0;
        foreach (var zone in galaxy.Zones)
        {
            if (zone == null)
            {
                Snitch.LogError("Null Zone Scriptable found in galaxy!");
                continue;
            }
            zones.Add(zoneFactory.Create(zone, CreateNodes(zone, nodesBefore)));
            // Counts the data's entries, skipped ones included, so a node that fails doesn't shift
            // the numbers after it.
            nodesBefore += zone.Nodes.Length;
        }
    }

    List<VellMapNode> CreateNodes(IWorldMapZoneData zone, int nodesBefore)
    {
        var nodes = new List<VellMapNode>();
        for (int index = 0; index < zone.Nodes.Length; index++)
        {
            if (zone.Nodes[index] is not { } data)
            {
                Snitch.LogError("Null Node Scriptable found in galaxy!");
                continue;
            }
            var encounter = data is WorldMapNodeEncounterScriptable scriptable ? new WorldMapNodeEncounterData(scriptable) : data as WorldMapNodeEncounterData;
            // With 5 nodes before this zone, index 2 of 4 gets the numbers 8, 3 and 4.
            if (encounter == null) Snitch.LogError($"Could not instantiate concrete node for placeholder node: {zone.Id} - {data.Id}");
            else nodes.Add(encounterNodeFactory.Create(zone, encounter, new(nodesBefore + index + 1, index + 1, zone.Nodes.Length)));
        }
        return nodes;
    }

    int IndexOf(string zoneId) => zones.FindIndex(zone => string.Equals(zone.Id, zoneId, StringComparison.OrdinalIgnoreCase));
}
