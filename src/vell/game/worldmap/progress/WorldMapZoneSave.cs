namespace Vell.Game.WorldMap;

public sealed class WorldMapZoneSave
{
    readonly Dictionary<string, WorldMapNodeSave> nodes = [];

    public WorldMapNodeSave? GetExistingNodeSave(string nodeId) => nodes.GetValueOrDefault(nodeId);

    /// <summary>Returns the existing record, or creates a new one.</summary>
    public WorldMapNodeSave CreateNodeSave(string nodeId)
    {
        if (!nodes.TryGetValue(nodeId, out var save)) nodes.Add(nodeId, save = new());
        return save;
    }
}
