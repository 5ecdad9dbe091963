namespace Vell.Game.WorldMap;

/// <summary>The position of a node in its galaxy and in its zone, both starting at 1.</summary>
public sealed record VellMapNodeViewInfo(int NodeIndex, int NodeLocalIndex, int NumNodesInZone);
