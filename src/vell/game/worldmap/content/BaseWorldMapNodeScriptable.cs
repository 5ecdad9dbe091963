namespace Vell.Game.WorldMap;

/// <summary>Its file names it.</summary>
public abstract class BaseWorldMapNodeScriptable : Asset, IBaseWorldMapNodeData
{
    public string Id => AssetName;
    public string FileId => AssetName;
}
