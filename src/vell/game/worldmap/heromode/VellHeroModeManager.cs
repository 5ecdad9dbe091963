using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.WorldMap;

public readonly record struct HeroModeUIInfo(int TotalNodes, DateTime ExpireTime, DateTime StartTime);

/// <summary>
/// The circus: a galaxy that is newly generated for each player every few days. It is recorded in the player's profile, so that it
/// stays the same after each start of the game.
/// </summary>
public sealed class VellHeroModeManager
{
    const string HeroModeAsset = "ScriptableObjects/PlayWorldMap/MapHeroMode/MapHeroMode";
    const string kCustomItemKeyName = "HeroModeStructure";
    const string kStartTime = "StartTime", kEndTime = "EndTime", kZoneData = "ZoneData";

    readonly GameTypedCustomItemInterface records;
    readonly ITimeService timeService;
    readonly GameProfileRequestFactory requestFactory;
    readonly ProfileModificationRequester profileModificationRequester;
    readonly HeroModeWorldMapGalaxyScriptable? circus;
    WorldMapData? worldMapData;
    int totalNodes;
    DateTime startTime, endTime;

    public VellHeroModeManager(
        World world, GameTypedCustomItemInterfaceFactory typedCustomItemInterfaceFactory, ITimeService timeService,
        GameProfileRequestFactory requestFactory, ProfileModificationRequester profileModificationRequester)
    {
        (this.timeService, this.requestFactory, this.profileModificationRequester) = (timeService, requestFactory, profileModificationRequester);
        records = typedCustomItemInterfaceFactory.Create(kCustomItemKeyName);
        circus = world.Resources.TryLoad<HeroModeWorldMapGalaxyScriptable>(HeroModeAsset);
    }

    /// <summary>Null if the content has no circus.</summary>
    public string? Id => circus?.GalaxyId;

    /// <summary>Loads the circus on the first call, or generates one if the player's profile contains none.</summary>
    public WorldMapData? GetWorldMapData()
    {
        if (worldMapData != null) return worldMapData;
        if (records.GetItem(kCustomItemKeyName)?.Parameters is { } record) Load(record);
        else Reset();
        return worldMapData;
    }

    public bool HasExpired => circus != null && GetHeroModeProgress().ExpireTime < timeService.CurrentGlobalUTCDateTime;

    /// <summary>
    /// Whether the circus ends more than a day later than one that starts now. Either it was started with a wrong clock, or the clock is wrong now.
    /// </summary>
    public bool EndsTooLate => circus != null && GetHeroModeProgress().ExpireTime > timeService.CurrentGlobalUTCDateTime.AddDays(circus.NumberOfDaysActive + 1);

    /// <summary>Returns the size and the times of the circus, but not how far the player has got.</summary>
    public HeroModeUIInfo GetHeroModeProgress()
    {
        // Makes sure that the circus and its times are loaded.
        GetWorldMapData();
        return new(totalNodes, endTime, startTime);
    }

    /// <summary>Generates a new circus and starts its time. The progress in the old one must be deleted first, because their nodes have the same ids.</summary>
    public void Reset()
    {
        if (circus == null) return;
        startTime = timeService.CurrentGlobalUTCDateTime;
        endTime = startTime.AddDays(circus.NumberOfDaysActive);
        Store(Build(circus, []));
    }

    void Load(IDataContainer record)
    {
        if (circus == null) return;
        // An unreadable time is set to the distant past, so that the next check replaces the circus.
        DateTimeParser.TryParseISO8601DateStringUTC(record.GetStringValue(kStartTime), out startTime);
        DateTimeParser.TryParseISO8601DateStringUTC(record.GetStringValue(kEndTime), out endTime);
        var builder = Build(circus, record.GetDataContainerListValue(kZoneData) ?? []);
        if (builder.HasChanges) Store(builder);
    }

    HeroModeGalaxyBuilder Build(HeroModeWorldMapGalaxyScriptable circus, IReadOnlyList<IDataContainer> recordedZones)
    {
        var builder = new HeroModeGalaxyBuilder(circus, recordedZones);
        worldMapData = builder.Build();
        totalNodes = builder.TotalNodes;
        return builder;
    }

    void Store(HeroModeGalaxyBuilder builder)
    {
        var record = new MutableDataContainer();
        record.SetValue(kZoneData, builder.ZoneData);
        record.SetValue(kStartTime, DateTimeParser.UTCDateTimeToISO8601DateString(startTime));
        record.SetValue(kEndTime, DateTimeParser.UTCDateTimeToISO8601DateString(endTime));
        var request = requestFactory.Create(ProfileModificationReason.HeroMode);
        records.CreateNewItem(request, kCustomItemKeyName, record);
        profileModificationRequester.SendRequestAndApplyResult(request);
    }
}
