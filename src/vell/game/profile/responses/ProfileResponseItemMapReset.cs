/*
 * Deletes local map progress after a reset, either for a whole map or for one of its zones.
 */
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.WorldMap;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemMapReset(WorldMapProgressManager progressManager)
    : IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public string MapID { get; private set; } = "";

    /// <summary>Empty if the whole galaxy was reset.</summary>
    public string ZoneID { get; private set; } = "";

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        // Only mapID is required. Without a zoneID the zone stays empty, which ApplyLocalChanges
        // takes as a reset of everything.
        if (!container.TryGetStringValue("mapID", out string? mapID)) return false;
        (MapID, ZoneID) = (mapID, container.GetStringValue("zoneID", ""));
        return true;
    }

    public void ApplyLocalChanges()
    {
        // If the map has no local progress, a zone reset does nothing.
        if (ZoneID.Length == 0) progressManager.DeleteLocalMapProgress(MapID);
        else progressManager.GetExistingMapProgress(MapID)?.DeleteZoneProgress(ZoneID);
    }
}
