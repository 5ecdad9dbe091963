namespace Vell.Game.WorldMap;

/// <summary>A planet: its nodes in the order of play.</summary>
public interface IWorldMapZoneData
{
    string FileId { get; }
    string Id { get; }
    IBaseWorldMapNodeData[] Nodes { get; }
    ILotteryRewards? ZoneLotteryReward { get; }
    IEncounterEnvironment? ZoneEnvironment { get; }
    WorldMapZoneBackground ZoneBackground { get; }
}

/// <summary>The picture behind a zone, and how far it reaches down and up.</summary>
public sealed class WorldMapZoneBackground
{
    public WeakAssetReference backgroundWeakAsset = new();
    public float minAnchor = -5;
    public float maxAnchor = 6;
}
