using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.WorldMap;

public readonly record struct HeroModeUIInfo(int TotalNodes, DateTime ExpireTime, DateTime StartTime);

/// <summary>
/// The galaxy that is drawn anew for each player every few days. The player's profile keeps what was drawn, so that every start brings the
/// same one back.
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

    /// <summary>Null without a circus in the content.</summary>
    public string? Id => circus?.GalaxyId;

    /// <summary>The first look at it draws the first one.</summary>
    public WorldMapData? GetWorldMapData()
    {
        if (worldMapData != null) return worldMapData;
        if (records.GetItem(kCustomItemKeyName)?.Parameters is { } record) Load(record);
        else Reset();
        return worldMapData;
    }

    /// <summary>Its time has ended, or would end later than that of one that begins now, which means that it began with a wrong clock.</summary>
    public bool IsOver
    {
        get
        {
            GetWorldMapData();
            var now = timeService.CurrentGlobalUTCDateTime;
            return circus != null && (endTime < now || endTime > now.AddDays(circus.NumberOfDaysActive + 1));
        }
    }

    public HeroModeUIInfo GetHeroModeProgress()
    {
        GetWorldMapData();
        return new(totalNodes, endTime, startTime);
    }

    /// <summary>Draws a new one and begins its time. The old one's progress has to be gone before: their nodes have the same names.</summary>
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
        // A time that can't be read is long past: the next check brings a new circus.
        DateTimeParser.TryParseISO8601DateStringUTC(record.GetStringValue(kStartTime), out startTime);
        DateTimeParser.TryParseISO8601DateStringUTC(record.GetStringValue(kEndTime), out endTime);
        var built = Build(circus, record.GetDataContainerListValue(kZoneData) ?? []);
        if (built.HasChanges) Store(built);
    }

    HeroModeGalaxyBuilder Build(HeroModeWorldMapGalaxyScriptable circus, IReadOnlyList<IDataContainer> recordedZones)
    {
        var builder = new HeroModeGalaxyBuilder(circus, recordedZones);
        worldMapData = builder.Build();
        totalNodes = builder.TotalNodes;
        return builder;
    }

    void Store(HeroModeGalaxyBuilder built)
    {
        var record = new MutableDataContainer();
        record.SetValue(kZoneData, built.ZoneData);
        record.SetValue(kStartTime, DateTimeParser.UTCDateTimeToISO8601DateString(startTime));
        record.SetValue(kEndTime, DateTimeParser.UTCDateTimeToISO8601DateString(endTime));
        var request = requestFactory.Create(ProfileModificationReason.HeroMode);
        records.CreateNewItem(request, kCustomItemKeyName, record);
        profileModificationRequester.SendRequestAndApplyResult(request);
    }
}
