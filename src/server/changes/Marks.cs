/*
 * Writes key-value pairs, tags and the birth date to the profile, each under its own kind of
 * record.
 */
using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>What features remember about the player.</summary>
static class Marks
{
    public static void SetKeyValue(Change change, IMutableDataContainer entry)
    {
        // Only the first key is used, and further ones in the same entry are dropped.
        string key = entry.GetKeys().FirstOrDefault() ?? throw RefusedChange.Malformed("a value needs a key");
        change.Keep(PlayerProfile.KeyValues, key, entry.Only(key));
    }

    public static void SetTag(Change change, string tag)
    {
        var (id, data) = PlayerProfile.DescribeTag(tag);
        change.Keep(PlayerProfile.UserTags, id, data);
    }

    public static void SetBirthDate(Change change, string key)
    {
        var date = new MutableDataContainer();
        // Builds a new container, so other values sent along with the date aren't stored.
        date.SetValue("date", (change.Asked.GetDataContainerValue(key) ?? throw RefusedChange.Malformed("a birth date needs a date")).Date("date"));
        change.Profile.SaveSingle(PlayerProfile.BirthDate, new(date));
        change.Answer.SetValue(key, date);
    }
}
