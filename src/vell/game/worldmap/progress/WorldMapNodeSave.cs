namespace Vell.Game.WorldMap;

public enum WorldMapNodeState
{
    /// <summary>Also the state of nodes without a record.</summary>
    Locked,
    UnlockedUnvisited,
    UnlockedVisited,
    Complete,
}

/// <summary>The player's progress at one node. A new record stands for an unlocked node.</summary>
public sealed class WorldMapNodeSave
{
    public WorldMapNodeState State { get; set; } = WorldMapNodeState.UnlockedUnvisited;

    public void SetState(WorldMapNodeState newState) => State = newState;
}
