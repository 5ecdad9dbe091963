namespace Vell.Game.WorldMap;

public enum WorldMapNodeState
{
    /// <summary>Also that of a node without a record.</summary>
    Locked,
    UnlockedUnvisited,
    UnlockedVisited,
    Complete,
}

/// <summary>How far the player is with one node. A new record means an open node.</summary>
public sealed class WorldMapNodeSave
{
    public WorldMapNodeState State { get; set; } = WorldMapNodeState.UnlockedUnvisited;

    public void SetState(WorldMapNodeState newState) => State = newState;
}
