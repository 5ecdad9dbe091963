namespace Vell.Game.WorldMap;

/// <summary>Prepares the player's team for a battle. Skips items in the loadout that the player doesn't own.</summary>
static class PlayerTeam
{
    public static List<CombatCharacterInstanceRecipe> CreateTeamCharacters(
        this IReadableInventory inventory, CombatCharacterInstanceRecipe.FactoryFromInventoryCharacter factory)
    {
        var heroes = new List<CombatCharacterInstanceRecipe>();
        foreach (var slot in inventory.GetCharacterLoadOut())
        {
            if (slot.SlottedItem.Length == 0) continue;
            if (inventory.GetCharacter(slot.SlottedItem) is { } hero) heroes.Add(factory.Create(hero));
            else Snitch.LogError("Could not find player character instance for instance id: " + slot.SlottedItem);
        }
        return heroes;
    }

    /// <summary>The first hero raises the stats of the aliens. Without a hero they keep their own stats.</summary>
    /// <param name="nameInLog">The word for an alien in log messages.</param>
    public static List<AlienInstanceRecipe> CreateTeamAliens(
        this IReadableInventory inventory, AlienInstanceRecipe.FactoryFromInventoryAlien factory,
        IReadOnlyList<CombatCharacterInstanceRecipe> heroes, string nameInLog = "tork")
    {
        var hero = heroes.Count > 0 ? heroes[0].CharacterRecipe : null;
        var aliens = new List<AlienInstanceRecipe>();
        foreach (var slot in inventory.GetAlienLoadOut())
        {
            if (slot.SlottedItem.Length == 0) continue;
            if (inventory.GetAlien(slot.SlottedItem) is { } alien) aliens.Add(factory.Create(alien, hero));
            else Snitch.LogError($"Could not find {nameInLog} instance for instance id: {slot.SlottedItem}");
        }
        return aliens;
    }
}
