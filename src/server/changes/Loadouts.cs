using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>The equipped items by slot. An empty string is an empty slot.</summary>
static class Loadouts
{
    /// <summary>Larger than any real team.</summary>
    const int MaxSlots = 100;

    public static void Store(Change change, string key, string loadout, string kind)
    {
        if (!change.RequestedChanges.TryGetStringListValue(key, out var ids) || ids.Count > MaxSlots) throw RefusedChangeException.Malformed($"'{key}' must be a list of up to {MaxSlots} IDs");
        change.Response.SetValue(key, ids);
        // Slots with items that have been sold in the meantime are stored as empty.
        change.Profile.SaveSingle(loadout, new(ids.ConvertAll(id => change.Profile.Find(kind, id) == null ? "" : id)));
    }

    /// <summary>Empties the slots that contain the item.</summary>
    public static void Unequip(Change change, string id)
    {
        foreach (string loadout in (ReadOnlySpan<string>)[PlayerProfile.EquippedCharacters, PlayerProfile.EquippedAliens])
            if (change.Profile.FindSingle(loadout)?.AsStringList is { } ids && ids.Contains(id))
                change.Profile.SaveSingle(loadout, new(ids.ConvertAll(equippedId => equippedId == id ? "" : equippedId)));
        if (change.Profile.FindSingle(PlayerProfile.EquippedLootBox)?.AsString == id) change.Profile.RemoveSingle(PlayerProfile.EquippedLootBox);
    }
}
