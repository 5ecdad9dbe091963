/*
 * Stores an authored zone and exposes its concrete asset references through the interface types of
 * IWorldMapZoneData.
 */
namespace Vell.Game.WorldMap;

/// <summary>The id of a zone is the name of its file.</summary>
[LiveContent]
public sealed class WorldMapZoneScriptable : Asset, IWorldMapZoneData
{
    [Authored] internal LotteryRewardsScriptable? zoneLotteryReward;
    [Authored] internal EnvironmentScriptable? zoneEnvironment;
    [Authored] public WorldMapZoneBackground ZoneBackground { get; init; } = new();
    [Authored] internal BaseWorldMapNodeScriptable[] nodes = [];

    public string FileId => AssetName;
    public string Id => AssetName;
    /// <summary>
    /// This is the authored array itself under its interface type, so storing another kind of node
    /// in it throws.
    /// </summary>
    public IBaseWorldMapNodeData[] Nodes => nodes;
    public ILotteryRewards? ZoneLotteryReward => zoneLotteryReward;
    public IEncounterEnvironment? ZoneEnvironment => zoneEnvironment;
}
