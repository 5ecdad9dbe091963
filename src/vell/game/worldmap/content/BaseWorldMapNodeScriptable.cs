namespace Vell.Game.WorldMap;

/// <summary>Both ids of a node are the name of its file.</summary>
[LiveContent]
public abstract class BaseWorldMapNodeScriptable : Asset, IBaseWorldMapNodeData
{
    public string Id => AssetName;
    public string FileId => AssetName;
}
