namespace Vell.Game.WorldMap;

public interface INodePersistence
{
    WorldMapNodeSave? GetExistingNodeSave(string zoneId, string nodeId);

    /// <inheritdoc cref="IZonePersistence.CreateZoneSave"/>
    WorldMapNodeSave CreateNodeSave(string zoneId, string nodeId);
}
