namespace Vell.Game.WorldMap;

/// <summary>Identifies a node of the star map.</summary>
public record struct WorldMapNodeUrl(string GalaxyId, string ZoneId, string NodeId);
