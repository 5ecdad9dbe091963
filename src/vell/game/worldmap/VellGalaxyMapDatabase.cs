using Vell.Framework.Online;

namespace Vell.Game.WorldMap;

/// <summary>Every galaxy that can be played: the built-in ones and those that came with live content, which may close again.</summary>
public sealed class VellGalaxyMapDatabase
{
    const string Root = "ScriptableObjects/PlayWorldMap/";

    readonly World world;
    readonly ITimeService timeService;
    readonly VellHeroModeManager heroMode;
    readonly Dictionary<string, IWorldMapData> galaxyDict = [];
    readonly List<IWorldMapData> liveGalaxies = [];

    public VellGalaxyMapDatabase(
        World world, ITimeService timeService, LiveOpsPayloadCollection payloadCollection, VellHeroModeManager heroMode)
    {
        (this.world, this.timeService, this.heroMode) = (world, timeService, heroMode);
        MapTraining = AddBuiltIn("MapTrainingMode/MapTrainingMode");
        MapBattleMode = AddBuiltIn("MapBattleMode/MapEventMode");
        MapDebug = AddBuiltIn("MapDebug/MapDebug");
        foreach (var payload in payloadCollection.OrderedPayloads) AddLive(payload.MainBundle, timeService.CurrentGlobalUTCDateTime);
    }

    public List<IWorldMapData> AllGalaxies => MapHeroMode is { } circus ? [.. galaxyDict.Values, circus] : [.. galaxyDict.Values];

    /// <summary>
    /// The galaxies that are open for a limited time. Galaxies that have closed are left out, even if that happened while the game was running.
    /// </summary>
    public IReadOnlyList<IWorldMapData> LiveGalaxies => [.. liveGalaxies.Where(galaxy => galaxy.ExpiryDate > timeService.CurrentGlobalUTCDateTime)];

    /// <summary>The training galaxy: the main story, "The First Lamps". Like the other built-in galaxies, null if it isn't part of the build.</summary>
    public WorldMapData? MapTraining { get; }

    /// <summary>The second story, "The Long Ribbon". It isn't an event, although its file is called MapEventMode.</summary>
    public WorldMapData? MapBattleMode { get; }
    public WorldMapData? MapDebug { get; }

    /// <summary>The circus: a galaxy that is newly generated every few days. Each reset replaces this object.</summary>
    public WorldMapData? MapHeroMode => heroMode.GetWorldMapData();

    /// <param name="galaxyId">Null if a content file names no node.</param>
    public IWorldMapData? GetGalaxyForId(string? galaxyId)
    {
        if (galaxyDict.TryGetValue(galaxyId ?? "", out var galaxy)) return galaxy;
        return heroMode.Id == galaxyId ? MapHeroMode : null;
    }

    WorldMapData? AddBuiltIn(string name) =>
        world.Resources.TryLoad<WorldMapGalaxyScriptable>(Root + name) is { } galaxy ? CreateMapDataAndAddToCollections(galaxy, expiryDate: null) : null;

    void AddLive(ILiveOpsAssetBundle bundle, DateTime now)
    {
        foreach (var galaxy in bundle.LoadAll<WorldMapGalaxyScriptable>())
        {
            var expiryDate = bundle.Meta.GetNextUnavailableTimeUTC(now);
            if (expiryDate != null || bundle.Meta.IsAlwaysAvailable)
            {
                CreateMapDataAndAddToCollections(galaxy, expiryDate);
                continue;
            }
            Snitch.LogError($"Asset Bundle '{bundle.Name}' containing World Map Scriptable '{galaxy.GalaxyId}' does not have a valid expiry "
                + "time! Ignoring World Map Scriptable!");
        }
    }

    WorldMapData CreateMapDataAndAddToCollections(WorldMapGalaxyScriptable galaxy, DateTime? expiryDate)
    {
        var data = new WorldMapData(galaxy, expiryDate);
        if (!galaxyDict.TryAdd(data.GalaxyId, data)) Snitch.LogError($"Two galaxies have the id '{data.GalaxyId}': the second one is ignored");
        else if (expiryDate != null) liveGalaxies.Add(data);
        return data;
    }
}
