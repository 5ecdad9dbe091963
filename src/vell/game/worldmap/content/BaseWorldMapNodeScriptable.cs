namespace Vell.Game.WorldMap;

/// <summary>The id of a node is the name of its file.</summary>
[LiveContent]
public abstract class BaseWorldMapNodeScriptable : Asset, IBaseWorldMapNodeData
{
    public string Id => AssetName;
    public string FileId => AssetName;
}
