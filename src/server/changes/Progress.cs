/*
 * Raises the levels of characters, aliens and boosts, and adds experience to aliens. Each change
 * loads the record, checks the requested numbers, and only then pays or calculates and saves.
 * LevelUp does this for both characters and aliens, and LevelUpAlien continues with the record
 * that it returns in order to consume experience. Levels are paid for one at a time, because the
 * price depends on the level.
 */
using Vell.Framework.Data;
using Vell.Game.Model;
using Vell.Server.Players;

namespace Vell.Server.Changes;

/// <summary>
/// Handles levels, which are paid for, and experience, which is earned. An "entry" is one requested change. The new values are written into it, because
/// the response contains it, too.
/// </summary>
static class Progress
{
    /// <summary>
    /// All characters share one maximum, so the record is ignored here, whereas an alien's maximum
    /// depends on its tier.
    /// </summary>
    public static void LevelUpCharacter(Change change, IMutableDataContainer entry) =>
        LevelUp(change, entry, PlayerProfile.Characters, _ => change.Rules.Constants.MaxCharacterLevel);

    /// <summary>
    /// LevelUp has already paid for the new level and saved it. The alien is saved a second time
    /// here with its remaining experience.
    /// </summary>
    public static void LevelUpAlien(Change change, IMutableDataContainer entry)
    {
        var alien = LevelUp(change, entry, PlayerProfile.Aliens, alien => change.Rules.Constants.GetMaxAlienLevel(alien.GetIntValue("tier")));
        int level = alien.GetIntValue("level"), xp = alien.GetIntValue("xp");
        // The level is already the new one, so the loop starts at the old one. From level 3 to 5
        // it passes 3 and 4. If these need 100 and 200 and the alien has 250, level 3 consumes
        // 100, level 4 consumes nothing, and 150 remain.
        for (int passedLevel = level - entry.GetIntValue("deltaLevel"); passedLevel < level; passedLevel++)
        {
            // A level that was bought without enough experience doesn't consume any.
            int neededXP = change.Rules.Constants.EconomyScriptable.TorkXpNeededToLevel(passedLevel);
            if (xp >= neededXP) xp -= neededXP;
        }
        alien.SetValue("xp", xp);
        change.Profile.Save(PlayerProfile.Aliens, alien.RequireText("instanceID"), alien);
        entry.SetValue("totalXP", xp);
    }

    /// <summary>
    /// Leaves the level as it is, however much experience there is. Only LevelUpAlien raises it.
    /// </summary>
    public static void AddAlienXP(Change change, IMutableDataContainer entry)
    {
        string id = entry.RequireText("instanceID");
        var alien = change.Get(PlayerProfile.Aliens, id);
        int total = change.AddChecked(alien.GetIntValue("xp"), entry.RequireNumber("deltaXP", least: 1));
        alien.SetValue("xp", total);
        change.Profile.Save(PlayerProfile.Aliens, id, alien);
        entry.SetValue("totalXP", total);
    }

    public static void LevelUpBoost(Change change, IMutableDataContainer entry)
    {
        string id = entry.RequireText("instanceID");
        var character = change.Get(PlayerProfile.Characters, id);
        int slot = entry.RequireNumber("slotIndex", least: 0, most: MutableInventoryCharacterInstance.kNumBoostSlots - 1);
        // Missing levels are 0. The surplus is cut off before saving.
        long[] levels = [.. character.GetLongListValue("boostLevels") ?? [], .. new long[MutableInventoryCharacterInstance.kNumBoostSlots]];
        // Limiting the increase isn't enough: with a maximum of 5, a boost at level 4 could still
        // ask for 3 more, so the sum is checked, too.
        int newLevel = (int)levels[slot] + entry.RequireNumber("deltaLevel", least: 1, most: change.Rules.Constants.MaxBoostImprovementLevel);
        if (newLevel > change.Rules.Constants.MaxBoostImprovementLevel) throw RefusedChangeException.Illegal($"a boost can't have level {newLevel}");
        // Each step costs what its starting level demands, so going from 1 to 3 pays for 1 and 2.
        // The loop also raises the level in the array that is saved below.
        for (; levels[slot] < newLevel; levels[slot]++) change.Pay(change.Rules.Constants.GetBoostImprovementCost(slot, (int)levels[slot]));

        character.SetValue("boostLevels", levels.Take(MutableInventoryCharacterInstance.kNumBoostSlots).ToList());
        change.Profile.Save(PlayerProfile.Characters, id, character);
        entry.SetValue("newLevel", newLevel);
    }

    static MutableDataContainer LevelUp(Change change, IMutableDataContainer entry, string kind, Func<IDataContainer, int> getMaxLevel)
    {
        string id = entry.RequireText("instanceID");
        var item = change.Get(kind, id);
        int level = item.GetIntValue("level"), maxLevel = getMaxLevel(item), newLevel = level + entry.RequireNumber("deltaLevel", least: 1, most: maxLevel);
        if (newLevel > maxLevel) throw RefusedChangeException.Illegal($"'{id}' can't have level {newLevel}");
        var economy = change.Rules.Constants.EconomyScriptable;
        // Each level is one payment with the costs in all currency types, priced by the level that
        // is left: from 2 to 4, those of 2 and 3.
        for (; level < newLevel; level++)
            change.Pay([.. Enum.GetValues<CurrencyType>().Select(type => new Currency(type, economy.GetLevelUpgradeCost(level, type)))]);

        item.SetValue("level", newLevel);
        change.Profile.Save(kind, id, item);
        entry.SetValue("newLevel", newLevel);
        return item;
    }
}
