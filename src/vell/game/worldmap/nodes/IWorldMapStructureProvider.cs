namespace Vell.Game.WorldMap;

/// <summary>The galaxy that is open.</summary>
public interface IWorldMapStructureProvider
{
    string GalaxyId { get; }
    GameMode GameMode { get; }
    IWorldMapData GetGalaxy();

    /// <summary>In the order of play.</summary>
    IReadOnlyList<VellMapZone> Zones { get; }
    VellMapZone? GetZone(string zoneId);
    VellMapNode? GetNode(string zoneId, string nodeId);

    /// <summary>Upper and lower case don't count.</summary>
    VellMapZone? GetPreviousZone(string zoneId);

    /// <inheritdoc cref="GetPreviousZone"/>
    VellMapZone? GetNextZone(string zoneId);
}
