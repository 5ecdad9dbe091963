/*
 * Reads the progress of one map and creates a ProfileItemRetrievalZoneProgress for each readable
 * zone, which in turn reads its nodes.
 */
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>The player's progress in one galaxy. Unreadable parts are skipped and logged as errors, so that the rest isn't lost.</summary>
public sealed class ProfileRetrievalItemMapProgress : IGameProfileRetrievalItem, IProfileResponseDataContainerItem
{
    public string MapId { get; private set; } = "";
    public Dictionary<string, ProfileItemRetrievalZoneProgress> Zones { get; } = [];

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        // The only failure that rejects the whole item, since progress without an ID can't be
        // matched to a map.
        if (!container.TryGetStringValue("mapID", out string? mapId))
        {
            Snitch.LogError("Failed to parse mapID from map progress: " + container.ToJSON());
            return false;
        }
        MapId = mapId;
        // A map without zones is valid and leaves Zones empty.
        if (!container.TryGetDataContainerValue("zones", out var zones)) return true;
        foreach (string zoneId in zones.GetKeys())
        {
            // The zone skips its own bad nodes, so one of them costs neither the zone nor the map.
            if (zones.TryGetDataContainerValue(zoneId, out var zone)) Zones[zoneId] = new(zoneId, zone);
            else Snitch.LogError($"Could not find zone ({zoneId}) in data container that has a key in it!");
        }
        return true;
    }
}
