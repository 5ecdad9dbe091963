using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>How far the player has come on each map: the state of each node in its zone.</summary>
static class MapProgressChanges
{
    const string Complete = "COMPLETE", Visited = "VISITED", Expiry = "expiry";

    /// <summary>In bytes, for the reported result of a battle. Real ones are smaller.</summary>
    const int LargestResult = 400;

    public static void SaveResult(Change change, IMutableDataContainer entry)
    {
        if (PlayerProfile.GetSize("", entry) > LargestResult) throw RefusedChangeException.Malformed($"a battle's result is larger than {LargestResult} bytes");
        string id = entry.RequireText("mapID");
        var map = change.Profile.Find(PlayerProfile.MapProgress, id) ?? entry.CopyOnly("mapID");
        var node = GetOrAddChild(GetOrAddChild(GetOrAddChild(GetOrAddChild(map, "zones"), entry.RequireText("zoneID")), "nodes"), entry.RequireText("nodeID"));
        if (entry.RequireText("outcome") == "WIN") node.SetValue("state", Complete);
        else if (!node.ContainsKey("state")) node.SetValue("state", Visited);
        if (entry.TryGetDataValue(Expiry, out var expiry)) map.SetValue(Expiry, expiry);
        // Honest players don't reach these limits. If one did, the win would still count, but the node's state wouldn't be saved.
        if (PlayerProfile.GetSize(id, map) <= change.Options.LargestThing && change.Profile.GetSize(PlayerProfile.MapProgress) < change.Options.LargestProfile)
            change.Profile.Save(PlayerProfile.MapProgress, id, map);
        entry.SetValue("state", node.RequireText("state"));
    }

    public static void Reset(Change change, IMutableDataContainer entry)
    {
        string id = entry.RequireText("mapID"), zone = entry.GetStringValue("zoneID", "");
        if (zone.Length == 0) change.Profile.Remove(PlayerProfile.MapProgress, id);
        else if (change.Profile.Find(PlayerProfile.MapProgress, id) is { } map)
        {
            GetOrAddChild(map, "zones").RemoveValue(zone);
            change.Profile.Save(PlayerProfile.MapProgress, id, map);
        }
    }

    /// <summary>Removes progress on maps that have expired. These maps start anew when they return.</summary>
    public static void RemoveExpired(PlayerProfile profile, DateTime now)
    {
        foreach (var map in profile.FindAll(PlayerProfile.MapProgress))
            if (DateTimeParser.TryParseISO8601DateStringUTC(map.GetStringValue(Expiry), out var end) && end <= now)
                profile.Remove(PlayerProfile.MapProgress, map.RequireText("mapID"));
    }

    static IMutableDataContainer GetOrAddChild(IMutableDataContainer parent, string key)
    {
        if (!parent.TryGetMutableDataContainerValue(key, out var child)) parent.SetValue(key, child = new MutableDataContainer());
        return child;
    }
}
