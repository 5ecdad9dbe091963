using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>How far the player has come on each map: the state of each node in its zone.</summary>
static class MapProgressChanges
{
    const string Complete = "COMPLETE", Visited = "VISITED", Expiry = "expiry";

    /// <summary>In bytes, for the data of a result. Real ones are smaller.</summary>
    const int LargestResult = 400;

    public static void Report(Change change, IMutableDataContainer entry)
    {
        if (PlayerProfile.GetSize("", entry) > LargestResult) throw RefusedChangeException.Malformed("a result says too much");
        string id = entry.Text("mapID");
        var map = change.Profile.Find(PlayerProfile.MapProgress, id) ?? entry.Only("mapID");
        var node = Child(Child(Child(Child(map, "zones"), entry.Text("zoneID")), "nodes"), entry.Text("nodeID"));
        if (entry.Text("outcome") == "WIN") node.SetValue("state", Complete);
        else if (!node.ContainsKey("state")) node.SetValue("state", Visited);
        if (entry.TryGetDataValue(Expiry, out var expiry)) map.SetValue(Expiry, expiry);
        // Honest players don't reach these limits. If one did, the win would still count, but the node's state wouldn't be saved.
        if (PlayerProfile.GetSize(id, map) <= change.Options.LargestThing && change.Profile.GetSize(PlayerProfile.MapProgress) < change.Options.LargestProfile)
            change.Profile.Save(PlayerProfile.MapProgress, id, map);
        entry.SetValue("state", node.Text("state"));
    }

    public static void Reset(Change change, IMutableDataContainer entry)
    {
        string id = entry.Text("mapID"), zone = entry.GetStringValue("zoneID", "");
        if (zone.Length == 0) change.Profile.Remove(PlayerProfile.MapProgress, id);
        else if (change.Profile.Find(PlayerProfile.MapProgress, id) is { } map)
        {
            Child(map, "zones").RemoveValue(zone);
            change.Profile.Save(PlayerProfile.MapProgress, id, map);
        }
    }

    /// <summary>Removes progress on maps that have expired. These maps start anew when they return.</summary>
    public static void RemoveExpired(PlayerProfile profile, DateTime now)
    {
        foreach (var map in profile.All(PlayerProfile.MapProgress))
            if (DateTimeParser.TryParseISO8601DateStringUTC(map.GetStringValue(Expiry), out var end) && end <= now)
                profile.Remove(PlayerProfile.MapProgress, map.Text("mapID"));
    }

    static IMutableDataContainer Child(IMutableDataContainer parent, string key)
    {
        if (!parent.TryGetMutableDataContainerValue(key, out var child)) parent.SetValue(key, child = new MutableDataContainer());
        return child;
    }
}
