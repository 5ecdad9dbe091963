namespace Vell.Game.WorldMap;

/// <summary>Where a node stands, counted from 1: in its galaxy and in its zone.</summary>
public sealed record VellMapNodeViewInfo(int NodeIndex, int NodeLocalIndex, int NumNodesInZone);
