namespace Vell.Game.WorldMap;

/// <summary>Its file names it.</summary>
[LiveContent]
public abstract class BaseWorldMapNodeScriptable : Asset, IBaseWorldMapNodeData
{
    public string Id => AssetName;
    public string FileId => AssetName;
}
