using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>Records that features of the game shape as they like.</summary>
static class CustomItems
{
    static readonly string[] reservedKeys = ["type", "instanceID", "userID"];

    /// <summary>In place of an earlier one, if there is one.</summary>
    public static void Create(Change change, IMutableDataContainer entry)
    {
        if (Challenges.IsChallengeItem(entry))
        {
            Save(change, entry, Challenges.Claim(change, entry), "createdItem");
            return;
        }
        var item = entry.Only("type", "instanceID");
        Set(item, entry);
        Save(change, entry, item, "createdItem");
    }

    public static void Update(Change change, IMutableDataContainer entry)
    {
        if (Challenges.IsChallengeItem(entry))
        {
            Save(change, entry, Challenges.Claim(change, entry), "updatedItem");
            return;
        }
        var item = change.Profile.Find(PlayerProfile.CustomItems, IdOf(entry)) ?? entry.Only("type", "instanceID");
        Set(item, entry);
        Increment(item, entry);
        foreach (string word in entry.GetStringListValue("remove") ?? []) item.RemoveValue(CheckNotReserved(word));
        Save(change, entry, item, "updatedItem");
    }

    /// <summary>What challenges count stays until its time is over, or it could be done and rewarded again.</summary>
    public static void Remove(Change change, IMutableDataContainer entry)
    {
        if (ChallengeEvents.IsVisit(entry) || Challenges.IsChallengeItem(entry) && Challenges.FindCurrent(change, IdOf(entry)) != null) return;
        change.Profile.Remove(PlayerProfile.CustomItems, IdOf(entry));
    }

    static void Save(Change change, IMutableDataContainer entry, MutableDataContainer item, string answer)
    {
        if (ChallengeEvents.IsVisit(entry)) ChallengeEvents.StampVisit(change, item);
        change.SaveWithinLimits(PlayerProfile.CustomItems, IdOf(entry), item);
        entry.SetValue(answer, item);
    }

    static void Set(MutableDataContainer item, IDataContainer entry)
    {
        if (!entry.TryGetDataContainerValue("set", out var set)) return;
        foreach (string word in set.GetKeys()) item.SetValue(CheckNotReserved(word), set.GetDataValue(word)!);
    }

    /// <summary>Whole numbers stay whole as long as only whole ones are added.</summary>
    static void Increment(MutableDataContainer item, IDataContainer entry)
    {
        if (!entry.TryGetDataContainerValue("increment", out var increment)) return;
        foreach (string word in increment.GetKeys())
        {
            if (item.TryGetLongValue(CheckNotReserved(word), out long old) && increment.TryGetLongValue(word, out long delta)) item.SetValue(word, old + delta);
            else item.SetValue(word, Number(item, word) + Number(increment, word));
        }
    }

    static double Number(IDataContainer container, string word) => container.GetDataValue(word) switch
    {
        null => 0,
        { DataType: DataValueType.Int64 } whole => whole.AsInt64,
        { DataType: DataValueType.Float64 } real => real.AsFloat64,
        _ => throw RefusedChangeException.Malformed($"'{word}' is no number"),
    };

    internal static string IdOf(IDataContainer entry)
    {
        string type = entry.Text("type"), id = entry.Text("instanceID");
        return type.Length > 0 && id.Length > 0 && !type.Contains('-') ? type + '-' + id : throw RefusedChangeException.Malformed($"'{type}' and '{id}' name no item");
    }

    static string CheckNotReserved(string word) => !reservedKeys.Contains(word) ? word : throw RefusedChangeException.Malformed($"'{word}' belongs to the item itself");
}
