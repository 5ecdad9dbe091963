using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

using Handler = Action<Change, string>;

/// <summary>The handlers for all keys of a modification, in the order in which they are applied: items are added before others are removed.</summary>
static class ProfileChanges
{
    /// <summary>
    /// The maximum number of entries per key. No honest player needs so many, and the database is locked while a modification is applied.
    /// Changes to records that can be large take longer and have a lower limit.
    /// </summary>
    const int MaxEntries = 1000, MaxLargeEntries = 100;

    static readonly (string Key, Handler Apply)[] handlers =
    [
        ("addedCurrency", ForEachEntry(Wallet.Give)),
        ("addedCharacters", ForEachEntry(Collection.AddCharacter)),
        ("addedAliens", ForEachEntry(Collection.AddAlien)),
        ("addedLootBoxes", ForEachEntry(Collection.AddLootBox)),
        ("redeemCodes", ForEachEntry(Codes.Redeem, MaxLargeEntries)),
        ("levelUpCharacters", ForEachEntry(Progress.LevelUpCharacter)),
        ("levelUpCharacterBoosts", ForEachEntry(Progress.LevelUpBoost)),
        ("levelUpAliens", ForEachEntry(Progress.LevelUpAlien)),
        ("alienXPs", ForEachEntry(Progress.AddAlienXP)),
        ("removedCurrency", ForEachEntry(Wallet.Take)),
        ("removedCharacters", ForEachText((change, id) => Collection.Remove(change, PlayerProfile.Characters, id))),
        ("removedAliens", ForEachText((change, id) => Collection.Remove(change, PlayerProfile.Aliens, id))),
        ("removedLootBoxes", ForEachText((change, id) => Collection.Remove(change, PlayerProfile.LootBoxes, id))),
        ("characterLoadout", (change, key) => Loadouts.Store(change, key, PlayerProfile.EquippedCharacters, PlayerProfile.Characters)),
        ("alienLoadout", (change, key) => Loadouts.Store(change, key, PlayerProfile.EquippedAliens, PlayerProfile.Aliens)),
        ("startLootBoxUnlocking", LootBoxes.StartUnlocking),
        ("reduceLootBoxTimer", ForEachEntry(LootBoxes.ReduceTimer)),
        ("mapEncounterResults", ForEachEntry(MapProgressChanges.SaveResult, MaxLargeEntries)),
        ("mapReset", ForEachEntry(MapProgressChanges.Reset, MaxLargeEntries)),
        ("setKeyValues", ForEachEntry(PlayerAttributes.SetKeyValue, MaxLargeEntries)),
        ("removeKeyValues", ForEachText((change, key) => change.Profile.Remove(PlayerProfile.KeyValues, key))),
        ("setUserTags", ForEachText(PlayerAttributes.SetTag, MaxLargeEntries)),
        ("removeUserTags", ForEachText((change, tag) => change.Profile.Remove(PlayerProfile.UserTags, tag))),
        ("setBirthDate", PlayerAttributes.SetBirthDate),
        ("createdCustomItem", ForEachEntry(CustomItems.Create, MaxLargeEntries)),
        ("updatedCustomItem", ForEachEntry(CustomItems.Update, MaxLargeEntries)),
        ("removedCustomItem", ForEachEntry(CustomItems.Remove)),
        // Purchases are checked before all other changes.
        ("iaps", (_, _) => { }),
    ];

    /// <exception cref="RefusedChangeException">The modification is invalid, and all of its changes must be undone.</exception>
    public static void Apply(Change change)
    {
        if (change.RequestedChanges.GetKeys().FirstOrDefault(key => handlers.All(handler => handler.Key != key)) is { } unknownKey)
            throw RefusedChangeException.Malformed($"unknown kind of change '{unknownKey}'");
        // The store reports a purchase again until the game has confirmed it, so it may already have been granted.
        if (Purchases.TestAndSetGranted(change)) return;
        Gifts.CheckClaims(change);
        Challenges.AddProgress(change);
        foreach (var (key, apply) in handlers)
            if (change.RequestedChanges.GetDataValue(key) is { IsEmptyList: false }) apply(change, key);
        if (change.Profile.CountLargestKind() > change.Options.MostThings) throw RefusedChangeException.Illegal($"the profile has more than {change.Options.MostThings} records of one kind");
    }

    static Handler ForEachEntry(Action<Change, IMutableDataContainer> apply, int maxEntries = MaxEntries) => (change, key) =>
    {
        if (!change.RequestedChanges.TryGetDataContainerListValue(key, out var entries)) throw RefusedChangeException.Malformed($"'{key}' must be a list of objects");
        if (entries.Count > maxEntries) throw RefusedChangeException.Malformed($"'{key}' has more than {maxEntries} entries");
        foreach (var entry in entries) change.Apply(key, entry.MutableDeepCopy(), apply);
    };

    static Handler ForEachText(Action<Change, string> apply, int maxEntries = MaxEntries) => (change, key) =>
    {
        if (!change.RequestedChanges.TryGetStringListValue(key, out var texts) || texts.Contains("") || texts.Count > maxEntries)
            throw RefusedChangeException.Malformed($"'{key}' must be a list of up to {maxEntries} texts");
        foreach (string text in texts) apply(change, text);
        change.Response.SetValue(key, texts);
    };
}
