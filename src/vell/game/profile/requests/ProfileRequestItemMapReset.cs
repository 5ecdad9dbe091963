using Vantrel.Online;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Resets the player's progress in a zone, or in the whole galaxy if there is no zone.</summary>
public sealed class ProfileRequestItemMapReset(string mapId, string? zoneId = null) : IGameProfileModRequestItem
{
    public string MapID => mapId;
    public string? ZoneID => zoneId;

    public bool IsValid => !string.IsNullOrEmpty(mapId);

    public void SerializeIntoRootContainer(IMutableDataContainer rootContainer)
    {
        var entry = ProfileRequestItemHelper.CreateNewContainerInObjList("mapReset", rootContainer);
        entry.SetValue("mapID", mapId);
        if (!string.IsNullOrEmpty(zoneId)) entry.SetValue("zoneID", zoneId);
    }
}
