/*
 * Creates, updates and removes the items that features store under a combined type and ID.
 * Challenge items take a separate path: their stored content comes from Challenges.ClaimRewards
 * and not directly from the entry. Other items are built from the entry's "set", "increment" and
 * "remove" parts. Create and Update both end in Save, which enforces the size limits and puts the
 * stored item into the entry, from where Change.Apply copies it to the response.
 */
using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>Changes custom items, whose content is defined by the features of the game.</summary>
static class CustomItems
{
    /// <summary>
    /// The first two form the record's ID in IdOf, so changing them would make an item disagree
    /// with the ID it is stored under.
    /// </summary>
    static readonly string[] reservedKeys = ["type", "instanceID", "userID"];

    /// <summary>Replaces an existing item with the same ID.</summary>
    public static void Create(Change change, IMutableDataContainer entry)
    {
        if (Challenges.IsChallengeItem(entry))
        {
            Save(change, entry, Challenges.ClaimRewards(change, entry), "createdItem");
            return;
        }
        // Starts from an empty item, so values of an earlier one with this ID don't survive unless
        // they are set again.
        var item = entry.CopyOnly("type", "instanceID");
        Set(item, entry);
        Save(change, entry, item, "createdItem");
    }

    public static void Update(Change change, IMutableDataContainer entry)
    {
        if (Challenges.IsChallengeItem(entry))
        {
            Save(change, entry, Challenges.ClaimRewards(change, entry), "updatedItem");
            return;
        }
        // An update of a missing item creates it.
        var item = change.Profile.Find(PlayerProfile.CustomItems, IdOf(entry)) ?? entry.CopyOnly("type", "instanceID");
        // The order matters: setting a number to 5 and incrementing it by 2 stores 7, and a key
        // that is also in "remove" is gone afterwards.
        Set(item, entry);
        Increment(item, entry);
        foreach (string key in entry.GetStringListValue("remove") ?? []) item.RemoveValue(CheckNotReserved(key));
        Save(change, entry, item, "updatedItem");
    }

    /// <summary>
    /// Keeps the item with the date of the player's last visit, and those of current challenges, which could otherwise be completed and rewarded again.
    /// </summary>
    public static void Remove(Change change, IMutableDataContainer entry)
    {
        // The removal is skipped without a refusal, so the response still lists the entry.
        if (ChallengeEvents.IsVisit(entry) || Challenges.IsChallengeItem(entry) && Challenges.FindCurrent(change, IdOf(entry)) != null) return;
        change.Profile.Remove(PlayerProfile.CustomItems, IdOf(entry));
    }

    static void Save(Change change, IMutableDataContainer entry, MutableDataContainer item, string responseKey)
    {
        // The stamp has to come before saving, or it would be neither stored nor counted in the
        // size.
        if (ChallengeEvents.IsVisit(entry)) ChallengeEvents.StampVisit(change, item);
        change.SaveWithinLimits(PlayerProfile.CustomItems, IdOf(entry), item);
        entry.SetValue(responseKey, item);
    }

    static void Set(MutableDataContainer item, IDataContainer entry)
    {
        if (!entry.TryGetDataContainerValue("set", out var values)) return;
        foreach (string key in values.GetKeys()) item.SetValue(CheckNotReserved(key), values.GetDataValue(key)!);
    }

    /// <summary>Adds to the item's numbers. Integers stay integers if only integers are added.</summary>
    static void Increment(MutableDataContainer item, IDataContainer entry)
    {
        if (!entry.TryGetDataContainerValue("increment", out var increment)) return;
        foreach (string key in increment.GetKeys())
        {
            // A key that the item lacks takes the second branch and counts as 0, so adding 2
            // stores a floating-point 2.
            if (item.TryGetLongValue(CheckNotReserved(key), out long oldNumber) && increment.TryGetLongValue(key, out long delta)) item.SetValue(key, oldNumber + delta);
            else item.SetValue(key, GetNumber(item, key) + GetNumber(increment, key));
        }
    }

    static double GetNumber(IDataContainer container, string key) => container.GetDataValue(key) switch
    {
        null => 0,
        { DataType: DataValueType.Int64 } integer => integer.AsInt64,
        { DataType: DataValueType.Float64 } floatingPoint => floatingPoint.AsFloat64,
        _ => throw RefusedChangeException.Malformed($"'{key}' must be a number"),
    };

    /// <summary>
    /// A hyphen is allowed in the ID but not in the type, which keeps the result unique: otherwise
    /// "a-b" with "c" and "a" with "b-c" would both give "a-b-c".
    /// </summary>
    internal static string IdOf(IDataContainer entry)
    {
        string type = entry.RequireText("type"), id = entry.RequireText("instanceID");
        return type.Length > 0 && id.Length > 0 && !type.Contains('-') ? type + '-' + id : throw RefusedChangeException.Malformed($"a custom item can't have the type '{type}' and the ID '{id}'");
    }

    static string CheckNotReserved(string key) => !reservedKeys.Contains(key) ? key : throw RefusedChangeException.Malformed($"'{key}' can't be changed");
}
