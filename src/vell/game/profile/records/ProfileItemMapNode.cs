using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Identifies a node of the star map. Each galaxy is a map with an id of its own.</summary>
public class ProfileItemMapNode
{
    public string MapID { get; set; } = "";
    public string ZoneID { get; set; } = "";
    public string NodeID { get; set; } = "";

    public virtual bool IsValid => MapID.Length > 0 && ZoneID.Length > 0 && NodeID.Length > 0;

    protected bool TryReadNode(IDataContainer container)
    {
        if (!container.TryGetStringValue("mapID", out string? mapID) || !container.TryGetStringValue("zoneID", out string? zoneID)
            || !container.TryGetStringValue("nodeID", out string? nodeID)) return false;
        (MapID, ZoneID, NodeID) = (mapID, zoneID, nodeID);
        return true;
    }
}
