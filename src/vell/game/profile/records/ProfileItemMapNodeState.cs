using Vell.Framework.Data;
using Vell.Game.WorldMap;

namespace Vell.Game.Profile;

/// <summary>The player's progress at a node of the star map. Not used by the game.</summary>
public class ProfileItemMapNodeState : ProfileItemMapNode
{
    public WorldMapNodeState State { get; set; }

    /// <summary>Returns false if a value is missing or unknown. The record must not be used then.</summary>
    public bool TryParseFromDataContainer(IDataContainer container)
    {
        if (!MapProgressNames.TryRead(container.GetStringValue("state"), out WorldMapNodeState state) || !TryReadNode(container)) return false;
        State = state;
        return true;
    }

    public void WriteIntoDataContainer(IMutableDataContainer container)
    {
        container.SetValue("mapID", MapID);
        container.SetValue("zoneID", ZoneID);
        container.SetValue("nodeID", NodeID);
        container.SetValue("state", MapProgressNames.GetName(State));
    }
}
