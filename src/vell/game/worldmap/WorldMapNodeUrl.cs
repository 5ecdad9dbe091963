namespace Vell.Game.WorldMap;

/// <summary>Names a node of the star map.</summary>
public record struct WorldMapNodeUrl(string GalaxyId, string ZoneId, string NodeId);
