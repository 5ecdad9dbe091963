using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

using Apply = Action<Change, string>;

/// <summary>The handlers for all keys of a modification, in the order in which they are applied: things are added before others are removed.</summary>
static class ProfileChanges
{
    /// <summary>
    /// The maximum number of entries per key. No honest player needs so many, and the database is locked while a modification is applied.
    /// Changes to things that can be large take longer and have a lower limit.
    /// </summary>
    const int MostEntries = 1000, MostLargeEntries = 100;

    static readonly (string Key, Apply Apply)[] all =
    [
        ("addedCurrency", Each(Wallet.Give)),
        ("addedCharacters", Each(Collection.AddCharacter)),
        ("addedAliens", Each(Collection.AddAlien)),
        ("addedLootBoxes", Each(Collection.AddLootBox)),
        ("redeemCodes", Each(Codes.Redeem, MostLargeEntries)),
        ("levelUpCharacters", Each(Progress.LevelUpCharacter)),
        ("levelUpCharacterBoosts", Each(Progress.LevelUpBoost)),
        ("levelUpAliens", Each(Progress.LevelUpAlien)),
        ("alienXPs", Each(Progress.AddAlienXP)),
        ("removedCurrency", Each(Wallet.Take)),
        ("removedCharacters", EachText((change, id) => Collection.Remove(change, PlayerProfile.Characters, id))),
        ("removedAliens", EachText((change, id) => Collection.Remove(change, PlayerProfile.Aliens, id))),
        ("removedLootBoxes", EachText((change, id) => Collection.Remove(change, PlayerProfile.LootBoxes, id))),
        ("characterLoadout", (change, key) => Loadouts.Store(change, key, PlayerProfile.EquippedCharacters, PlayerProfile.Characters)),
        ("alienLoadout", (change, key) => Loadouts.Store(change, key, PlayerProfile.EquippedAliens, PlayerProfile.Aliens)),
        ("startLootBoxUnlocking", LootBoxes.StartUnlocking),
        ("reduceLootBoxTimer", Each(LootBoxes.ReduceTimer)),
        ("mapEncounterResults", Each(MapProgressChanges.Report, MostLargeEntries)),
        ("mapReset", Each(MapProgressChanges.Reset, MostLargeEntries)),
        ("setKeyValues", Each(PlayerAttributes.SetKeyValue, MostLargeEntries)),
        ("removeKeyValues", EachText((change, key) => change.Profile.Remove(PlayerProfile.KeyValues, key))),
        ("setUserTags", EachText(PlayerAttributes.SetTag, MostLargeEntries)),
        ("removeUserTags", EachText((change, tag) => change.Profile.Remove(PlayerProfile.UserTags, tag))),
        ("setBirthDate", PlayerAttributes.SetBirthDate),
        ("createdCustomItem", Each(CustomItems.Create, MostLargeEntries)),
        ("updatedCustomItem", Each(CustomItems.Update, MostLargeEntries)),
        ("removedCustomItem", Each(CustomItems.Remove)),
        ("iaps", (_, _) => { }),
    ];

    /// <exception cref="RefusedChangeException">The modification is invalid, and all of its changes must be undone.</exception>
    public static void Apply(Change change)
    {
        if (change.RequestedChanges.GetKeys().FirstOrDefault(key => all.All(handler => handler.Key != key)) is { } unknownKey)
            throw RefusedChangeException.Malformed($"nobody knows '{unknownKey}'");
        // The store reports a purchase again until the game has confirmed it, so it may already have been granted.
        if (Purchases.TestAndSetGranted(change)) return;
        Gifts.CheckClaims(change);
        Challenges.AddProgress(change);
        foreach (var (key, apply) in all)
            if (change.RequestedChanges.GetDataValue(key) is { IsEmptyList: false }) apply(change, key);
        if (change.Profile.CountLargestKind() > change.Options.MostThings) throw RefusedChangeException.Illegal("the profile is full");
    }

    static Apply Each(Action<Change, IMutableDataContainer> apply, int most = MostEntries) => (change, key) =>
    {
        if (!change.RequestedChanges.TryGetDataContainerListValue(key, out var entries)) throw RefusedChangeException.Malformed($"'{key}' is no list of entries");
        if (entries.Count > most) throw RefusedChangeException.Malformed($"'{key}' has more than {most} entries");
        foreach (var entry in entries) change.Apply(key, entry.MutableDeepCopy(), apply);
    };

    static Apply EachText(Action<Change, string> apply, int most = MostEntries) => (change, key) =>
    {
        if (!change.RequestedChanges.TryGetStringListValue(key, out var texts) || texts.Contains("") || texts.Count > most) throw RefusedChangeException.Malformed($"'{key}' is no list of texts");
        foreach (string text in texts) apply(change, text);
        change.Response.SetValue(key, texts);
    };
}
