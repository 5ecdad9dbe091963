namespace Vell.Game.WorldMap;

/// <summary>A planet: its nodes in the order of play.</summary>
public interface IWorldMapZoneData
{
    /// <summary>The same as <see cref="Id"/>.</summary>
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
    public WeakAssetReference backgroundWeakAsset = new("Resources/kit/backgrounds/space_canyon_1_nebula");

    /// <summary>The lower edge of the picture. The screen itself reaches from -5 to 6.</summary>
    [Authored] public float MinAnchor { get; init; } = -5;

    /// <summary>The upper edge of the picture, in the same unit.</summary>
    [Authored] public float MaxAnchor { get; init; } = 6;
}
