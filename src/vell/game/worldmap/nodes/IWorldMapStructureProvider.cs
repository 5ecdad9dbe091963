namespace Vell.Game.WorldMap;

/// <summary>The structure of the open galaxy.</summary>
public interface IWorldMapStructureProvider
{
    string GalaxyId { get; }
    GameMode GameMode { get; }
    IWorldMapData GetGalaxy();

    /// <summary>In the order of play.</summary>
    IReadOnlyList<VellMapZone> Zones { get; }
    VellMapZone? GetZone(string zoneId);
    VellMapNode? GetNode(string zoneId, string nodeId);

    /// <summary>Ignores upper and lower case.</summary>
    VellMapZone? GetPreviousZone(string zoneId);

    /// <inheritdoc cref="GetPreviousZone"/>
    VellMapZone? GetNextZone(string zoneId);
}
