using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>Adds and removes characters, aliens and loot boxes.</summary>
static class Collection
{
    public static void AddCharacter(Change change, IMutableDataContainer entry)
    {
        if (!change.Rules.HasCharacter(entry.Text("baseID"))) throw RefusedChangeException.Illegal($"there is no character '{entry.Text("baseID")}'");
        entry.Number("tier", 1, change.Rules.Constants.MaxCharacterStarTier);
        entry.Number("level", 1, change.Rules.Constants.MaxCharacterLevel);
        change.AddNew(PlayerProfile.Characters, entry.Text("instanceID"), entry.Only("baseID", "instanceID", "tier", "level"));
    }

    public static void AddAlien(Change change, IMutableDataContainer entry)
    {
        if (!change.Rules.HasAlien(entry.Text("baseID"), entry.Text("archetypeID")))
            throw RefusedChangeException.Illegal($"there is no alien '{entry.Text("baseID")}' of form '{entry.Text("archetypeID")}'");
        int tier = change.Rules.Constants.MaxTorkStarTier;
        entry.Number("tier", 1, tier);
        entry.Number("level", 1, change.Rules.Constants.GetMaxAlienLevel(tier));
        change.AddNew(PlayerProfile.Aliens, entry.Text("instanceID"), entry.Only("baseID", "archetypeID", "instanceID", "tier", "level"));
    }

    public static void AddLootBox(Change change, IMutableDataContainer entry)
    {
        if (!change.Rules.HasLootBox(entry.Text("baseID"))) throw RefusedChangeException.Illegal($"there is no loot box '{entry.Text("baseID")}'");
        change.AddNew(PlayerProfile.LootBoxes, entry.Text("instanceID"), entry.Only("baseID", "instanceID", "readyToOpen"));
    }

    public static void Remove(Change change, string kind, string id)
    {
        change.Get(kind, id);
        change.Profile.Remove(kind, id);
        Loadouts.Clear(change, id);
    }
}
