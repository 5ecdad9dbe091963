/*
 * Checks each new hero, alien or crystal against the game's rules, then stores it through
 * Change.AddNew, which refuses empty or existing IDs and oversized data. Only the listed keys are
 * stored, so extra values in an entry don't reach the profile. Remove works for all three kinds
 * and also clears the slots that hold the item.
 */
using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>Adds and removes heroes, aliens and crystals.</summary>
static class Collection
{
    public static void AddCharacter(Change change, IMutableDataContainer entry)
    {
        if (!change.Rules.HasCharacter(entry.RequireText("baseID"))) throw RefusedChangeException.Illegal($"there is no character '{entry.RequireText("baseID")}'");
        entry.RequireNumber("tier", least: 1, most: change.Rules.Constants.MaxCharacterStarTier);
        entry.RequireNumber("level", least: 1, most: change.Rules.Constants.MaxCharacterLevel);
        change.AddNew(PlayerProfile.Characters, entry.RequireText("instanceID"), entry.CopyOnly("baseID", "instanceID", "tier", "level"));
    }

    public static void AddAlien(Change change, IMutableDataContainer entry)
    {
        if (!change.Rules.HasAlien(entry.RequireText("baseID"), entry.RequireText("archetypeID")))
            throw RefusedChangeException.Illegal($"there is no alien '{entry.RequireText("baseID")}' of form '{entry.RequireText("archetypeID")}'");
        int maxTier = change.Rules.Constants.MaxTorkStarTier;
        entry.RequireNumber("tier", least: 1, most: maxTier);
        // This is the level limit for the highest tier, not for the tier in the entry.
        entry.RequireNumber("level", least: 1, most: change.Rules.Constants.GetMaxAlienLevel(maxTier));
        change.AddNew(PlayerProfile.Aliens, entry.RequireText("instanceID"), entry.CopyOnly("baseID", "archetypeID", "instanceID", "tier", "level"));
    }

    /// <summary>
    /// Codes.Grant comes through here too, so a code with an unknown crystal refuses the whole
    /// modification.
    /// </summary>
    public static void AddLootBox(Change change, IMutableDataContainer entry)
    {
        if (!change.Rules.HasLootBox(entry.RequireText("baseID"))) throw RefusedChangeException.Illegal($"there is no loot box '{entry.RequireText("baseID")}'");
        change.AddNew(PlayerProfile.LootBoxes, entry.RequireText("instanceID"), entry.CopyOnly("baseID", "instanceID", "readyToOpen"));
    }

    public static void Remove(Change change, string kind, string id)
    {
        // Refuses the change if the player has no such record.
        change.Get(kind, id);
        change.Profile.Remove(kind, id);
        // Without this, a loadout would keep the ID of an item that no longer exists.
        Loadouts.Unequip(change, id);
    }
}
