/*
 * Checks how Inventory stores, ranks, equips, upgrades and exports aliens, heroes and crystals.
 * The tests fill one inventory through AddAlien and AddHero, which build an instance with just the
 * data that matters and hand it to the inventory. They then change it through the inventory by
 * instance ID and read the result from its load-outs, lists or exported record. A load-out is a
 * row of slots that hold instance IDs, with "" for an empty one, so most equipping tests compare
 * the content of all slots.
 */
namespace Vell.Tests.Model;

public sealed class InventoryTests : IDisposable
{
    readonly TestWorld test = new();
    /// <summary>
    /// The limit is only reported by IsAlienInventoryFull. Adding isn't refused beyond it: the
    /// first test adds four aliens and gets all of them back.
    /// </summary>
    readonly Inventory inventory = new(new() { CollectionCountLimit = 3 });

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_highest_value_aliens_are_the_best_one_of_each_species_ordered_by_level()
    {
        AddAlien("weak", "orbix", tier: 1, level: 10);
        AddAlien("best", "orbix", tier: 3, level: 5);
        AddAlien("high", "rhamok", tier: 1, level: 10);
        // Counts as the better one of the two, because it was added later.
        AddAlien("twin", "rhamok", tier: 1, level: 10);

        // Stars outweigh level within a species: "best" (3 stars, level 5) beats "weak" (1 star,
        // level 10). The winners are then sorted by level, 10 before 5. Only two species exist, so
        // asking for three returns two.
        Assert.Equal(["twin", "best"], Ids(inventory.GetHighestValueAliens(3)));
        // The lowest values aren't reduced to one per species. Fewer stars come first, and equal
        // aliens keep the order in which they were added.
        Assert.Equal(["weak", "high", "twin", "best"], Ids(inventory.GetLowestValueAliens(4)));
    }

    [Fact]
    public void The_lowest_value_heroes_never_include_the_equipped_one()
    {
        AddHero("a", "vell", tier: 1);
        AddHero("b", "vell", tier: 2);
        AddHero("c", "nima", tier: 1);
        AddHero("d", "vell", tier: 5);
        inventory.EquipCharacter(0, "d");
        // "a" and "c" have one star and keep the order in which they were added; "b" follows with
        // two.
        Assert.Equal(["a", "c", "b"], inventory.GetLowestValueCharacters(3).Select(hero => hero.ItemInformation.InstanceID));
    }

    [Fact]
    public void Equipping_an_alien_in_another_slot_empties_its_old_one()
    {
        AddAlien("a", "orbix");
        AddAlien("b", "rhamok");
        inventory.EquipAlien(0, "a");
        inventory.EquipAlien(1, "b");
        // "a" is still in slot 0, so this call has to change two slots: 0 becomes "" and 2 becomes
        // "a".
        inventory.EquipAlien(2, "a");
        // Ignored: there are only slots 0 to 2.
        inventory.EquipAlien(3, "b");
        Assert.Equal(["", "b", "a"], inventory.GetAlienLoadOut().Select(slot => slot.SlottedItem));
        // This list skips empty slots, so an index in it is not a slot number.
        Assert.Equal(["b", "a"], inventory.GetAliensLoadOutInstanceIds());
        Assert.True(inventory.IsAlienBaseEquipped("orbix"));
        // An empty slot contains "", which doesn't count as an item.
        Assert.False(inventory.IsAlienEquipped(""));
        Assert.False(inventory.IsCharacterEquipped(""));
    }

    [Fact]
    public void An_alien_that_moves_to_another_slot_arrives_even_if_an_event_handler_throws()
    {
        AddAlien("a", "orbix");
        inventory.EquipAlien(0, "a");
        // The handler listens to the slot that "a" leaves, so it throws in the middle of the move.
        inventory.GetAlienLoadOut()[0].SlotChanged += () => throw new InvalidOperationException("a listener's fault");
        Assert.Throws<InvalidOperationException>(() => inventory.EquipAlien(2, "a"));
        // The exception reaches the caller, but the move must be complete by then. Otherwise the
        // alien would be in no slot at all.
        Assert.Equal(["", "", "a"], inventory.GetAlienLoadOut().Select(slot => slot.SlottedItem));
    }

    [Fact]
    public void Upgrading_an_alien_or_a_hero_that_is_not_owned_returns_null()
    {
        Assert.Null(inventory.UpgradeAlien("gone", 2));
        Assert.Null(inventory.UpgradeCharacter("gone", 2));
    }

    [Fact]
    public void A_new_alien_is_listed_last_even_after_another_one_was_deleted()
    {
        AddAlien("a", "orbix");
        AddAlien("b", "orbix");
        Assert.False(inventory.IsAlienInventoryFull());
        // Leaves a gap before "b". A plain dictionary could reuse it for "c" and list that one
        // first, so the inventory must not rely on such an order.
        inventory.DeleteAlien("a");
        AddAlien("c", "orbix");
        AddAlien("d", "orbix");
        Assert.Equal(["b", "c", "d"], Ids(inventory.GetAllAliens()));
        Assert.True(inventory.IsAlienInventoryFull());
    }

    [Fact]
    public void Adding_an_alien_with_an_existing_ID_changes_nothing_and_logs_a_warning()
    {
        var firstAlien = AddAlien("a", "orbix", isNew: true);
        AddAlien("a", "rhamok", isNew: true);
        // The second alien has another species, but the first object stays in place under the ID.
        Assert.Same(firstAlien, inventory.GetAlien("a"));
        Assert.Contains(test.Entries, entry => entry.Type == LogType.Warning);
    }

    [Fact]
    public void A_new_alien_counts_as_new_until_it_is_flagged_as_old()
    {
        AddAlien("a", "orbix", isNew: true);
        AddAlien("b", "orbix");
        Assert.Equal(1, inventory.GetNewAlienCount());
        // The exported record lists the new aliens by instance ID.
        Assert.Equal(["a"], inventory.RetrieveInventory().GetStringListValue("newTorks"));
        inventory.FlagAlienAsOld("a");
        Assert.Equal(0, inventory.GetNewAlienCount());
        // The key must stay in the record with an empty list: the assertion would fail on null.
        Assert.Empty(inventory.RetrieveInventory().GetStringListValue("newTorks")!);
    }

    [Fact]
    public void Only_an_owned_crystal_can_be_slotted_and_deleting_it_empties_the_slot()
    {
        // Ignored without an exception, because no crystal "box" has been added yet.
        inventory.SlotLoot(0, "box");
        Assert.False(inventory.IsLootEquipped("box"));
        inventory.AddLoot(new(new LootBaseScriptable(), "", "", new("box", "")), isNew: true);
        inventory.SlotLoot(0, "box");
        Assert.True(inventory.IsLootEquipped("box"));
        inventory.UnSlotLoot(0);
        Assert.False(inventory.IsLootEquipped("box"));
        // Slotted again, so that the deletion has a slot to empty.
        inventory.SlotLoot(0, "box");
        inventory.DeleteLoot("box");
        Assert.Equal("", inventory.GetLootLoadOut()[0].SlottedItem);
    }

    [Fact]
    public void A_boost_cannot_be_improved_beyond_its_highest_level()
    {
        // The highest level is 5. The fourth boost is ignored, because heroes have three slots.
        var hero = AddHero("a", "vell", boosts: [4, 1, 2, 9]);
        // The first call raises the boost from 4 to 5, and the other two have no effect.
        for (int i = 0; i < 3; i++) inventory.ImproveCharacterBoost("a", 0);
        // Slot 3 doesn't exist, so the call is ignored without an exception, even though four
        // boosts were given.
        inventory.ImproveCharacterBoost("a", 3);
        Assert.Equal([5, 1, 2], hero.Progress.BoostSlots.Select(slot => slot.Current));
    }

    /// <summary>The type of the other slots is "disabled".</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 1)]
    [InlineData(3, 2)]
    [InlineData(5, 4)]
    public void The_number_of_usable_weapon_slots_grows_with_the_heros_stars(int tier, int slotCount) =>
        Assert.Equal(slotCount, AddHero("a", "vell", tier).EquippedWeapons.Count(slot => slot.WeaponType == EquipmentType.weapon));

    [Fact]
    public void The_exported_record_of_an_alien_contains_its_current_level_and_owner()
    {
        var alien = AddAlien("a", "orbix");
        inventory.SetAlienLevel("a", 7);
        alien.EquipTo("hero");
        // Each export is made after the changes and has to reflect the instance's present state,
        // not the values it was created with.
        Assert.Equal((7, "hero"), (alien.Export().GetIntValue("level"), alien.Export().GetStringValue("ownerID")));
    }

    /// <summary>
    /// Returns the object it passed in. If the ID exists already, the inventory keeps its earlier
    /// one instead. Note the order of numbers: the alien's data takes the level before the tier,
    /// this method the tier before the level.
    /// </summary>
    MutableInventoryAlienInstance AddAlien(string id, string baseID, int tier = 1, int level = 1, bool isNew = false)
    {
        var representation = new AlienRepresentation("", "", "", new AlienBaseScriptable { BaseID = baseID });
        // All items are created as new. The inventory then marks the others as old.
        var alien = new MutableInventoryAlienInstance(representation, new(id, "0", baseID, level, tier, xp: 0, isNew: true));
        inventory.AddAlien(alien, isNew);
        return alien;
    }

    MutableInventoryCharacterInstance AddHero(string id, string baseID, int tier = 1, int[]? boosts = null)
    {
        var representation = new CharacterRepresentation("", "", new CharacterBaseScriptable { BaseID = baseID });
        // Boosts may be null for tests that don't look at them. The tier comes before the level
        // here, unlike in the data of an alien.
        var hero = new MutableInventoryCharacterInstance(representation, new(tier, level: 1, xp: 0, boosts), new(id, isNew: true), default);
        inventory.AddCharacter(hero, isNew: false);
        return hero;
    }

    static IEnumerable<string> Ids(IEnumerable<IInventoryAlienInstance> aliens) => aliens.Select(alien => alien.ItemInformation.InstanceID);
}
