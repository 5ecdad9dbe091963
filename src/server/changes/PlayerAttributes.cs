/*
 * Pairs and tags go through SaveWithinLimits, so they can be refused if they would make the
 * profile too large. The birth date is a single value that skips this check.
 */
using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>Stores data that features remember about the player.</summary>
static class PlayerAttributes
{
    public static void SetKeyValue(Change change, IMutableDataContainer entry)
    {
        // An entry holds one pair, so keys after the first are ignored.
        string key = entry.GetKeys().FirstOrDefault() ?? throw RefusedChangeException.Malformed("a key-value pair is empty");
        change.SaveWithinLimits(PlayerProfile.KeyValues, key, entry.CopyOnly(key));
    }

    public static void SetTag(Change change, string tag)
    {
        var (id, data) = PlayerProfile.DescribeTag(tag);
        change.SaveWithinLimits(PlayerProfile.UserTags, id, data);
    }

    public static void SetBirthDate(Change change, string key)
    {
        var date = new MutableDataContainer();
        date.SetValue("date", (change.RequestedChanges.GetDataContainerValue(key) ?? throw RefusedChangeException.Malformed("the birth date is missing")).RequireDate("date"));
        change.Profile.SaveSingle(PlayerProfile.BirthDate, new(date));
        // This handler runs without ForEachEntry or ForEachText, so it has to fill in the response
        // itself.
        change.Response.SetValue(key, date);
    }
}
