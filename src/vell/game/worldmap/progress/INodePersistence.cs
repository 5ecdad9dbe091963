namespace Vell.Game.WorldMap;

public interface INodePersistence
{
    WorldMapNodeSave? GetExistingNodeSave(string zoneId, string nodeId);

    /// <summary>Returns the existing record, or creates a new one.</summary>
    WorldMapNodeSave CreateNodeSave(string zoneId, string nodeId);
}
