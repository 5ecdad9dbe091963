using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>What is equipped, by slot; an empty text is an empty slot.</summary>
static class Loadouts
{
    /// <summary>More than any team has.</summary>
    const int MostSlots = 100;

    public static void Store(Change change, string key, string loadout, string kind)
    {
        if (!change.RequestedChanges.TryGetStringListValue(key, out var ids) || ids.Count > MostSlots) throw RefusedChangeException.Malformed($"'{key}' is no team");
        change.Answer.SetValue(key, ids);
        // What was sold in the meantime leaves its slot empty.
        change.Profile.SaveSingle(loadout, new(ids.ConvertAll(id => change.Profile.Find(kind, id) == null ? "" : id)));
    }

    public static void Clear(Change change, string id)
    {
        foreach (string loadout in (ReadOnlySpan<string>)[PlayerProfile.EquippedCharacters, PlayerProfile.EquippedAliens])
            if (change.Profile.FindSingle(loadout)?.AsStringList is { } ids && ids.Contains(id))
                change.Profile.SaveSingle(loadout, new(ids.ConvertAll(each => each == id ? "" : each)));
        if (change.Profile.FindSingle(PlayerProfile.EquippedLootBox)?.AsString == id) change.Profile.RemoveSingle(PlayerProfile.EquippedLootBox);
    }
}
