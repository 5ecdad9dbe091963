/*
 * Holds a zone's values in memory, so that a zone can come from an authored asset or be assembled
 * by code, as HeroModeGalaxyBuilder does.
 */
namespace Vell.Game.WorldMap;

public sealed class WorldMapZoneData(string fileId, string id, IBaseWorldMapNodeData[] nodes, ILotteryRewards? lotteryReward,
    IEncounterEnvironment? environment, WorldMapZoneBackground background) : IWorldMapZoneData
{
    /// <summary>
    /// Passes on the asset's own node array, not a copy.
    /// </summary>
    public WorldMapZoneData(WorldMapZoneScriptable zone)
        : this(zone.AssetName, zone.AssetName, zone.Nodes, zone.ZoneLotteryReward, zone.ZoneEnvironment, zone.ZoneBackground) { }

    public string FileId => fileId;
    public string Id => id;
    public IBaseWorldMapNodeData[] Nodes => nodes;
    public ILotteryRewards? ZoneLotteryReward => lotteryReward;
    public IEncounterEnvironment? ZoneEnvironment => environment;
    public WorldMapZoneBackground ZoneBackground => background;
}
