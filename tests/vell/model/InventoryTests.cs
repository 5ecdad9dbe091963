namespace Vell.Tests.Model;

public sealed class InventoryTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Inventory inventory = new(new() { CollectionCountLimit = 3 });

    public void Dispose() => test.Dispose();

    [Fact]
    public void Stars_choose_the_best_of_a_kind_and_levels_order_them()
    {
        AddAlien("weak", "orbix", tier: 1, level: 10);
        AddAlien("best", "orbix", tier: 3, level: 5);
        AddAlien("high", "rhamok", tier: 1, level: 10);
        AddAlien("twin", "rhamok", tier: 1, level: 10);

        Assert.Equal(["twin", "best"], Ids(inventory.GetHighestValueAliens(3)));
        Assert.Equal(["weak", "high", "twin", "best"], Ids(inventory.GetLowestValueAliens(4)));
    }

    [Fact]
    public void The_hero_in_the_team_is_never_offered_for_sale()
    {
        AddHero("a", "vell", tier: 1);
        AddHero("b", "vell", tier: 2);
        AddHero("c", "nima", tier: 1);
        AddHero("d", "vell", tier: 5);
        inventory.EquipCharacter(0, "d");
        Assert.Equal(["a", "c", "b"], inventory.GetLowestValueCharacters(3).Select(hero => hero.ItemInformation.InstanceID));
    }

    [Fact]
    public void An_alien_has_one_place_in_the_team()
    {
        AddAlien("a", "orbix");
        AddAlien("b", "rhamok");
        inventory.EquipAlien(0, "a");
        inventory.EquipAlien(1, "b");
        inventory.EquipAlien(2, "a");
        inventory.EquipAlien(3, "b");
        Assert.Equal(["", "b", "a"], inventory.GetAlienLoadOut().Select(slot => slot.SlottedItem));
        Assert.Equal(["b", "a"], inventory.GetAliensLoadOutInstanceIds());
        Assert.True(inventory.IsAlienBaseEquipped("orbix"));
        Assert.False(inventory.IsAlienEquipped(""));
        Assert.False(inventory.IsCharacterEquipped(""));
    }

    [Fact]
    public void An_alien_that_moves_is_never_without_a_place()
    {
        AddAlien("a", "orbix");
        inventory.EquipAlien(0, "a");
        inventory.GetAlienLoadOut()[0].SlotChanged += () => throw new InvalidOperationException("a listener's fault");
        Assert.Throws<InvalidOperationException>(() => inventory.EquipAlien(2, "a"));
        Assert.Equal(["", "", "a"], inventory.GetAlienLoadOut().Select(slot => slot.SlottedItem));
    }

    [Fact]
    public void What_is_gone_cannot_grow()
    {
        Assert.Null(inventory.UpgradeAlien("gone", 2));
        Assert.Null(inventory.UpgradeCharacter("gone", 2));
    }

    [Fact]
    public void What_comes_after_a_loss_comes_last()
    {
        AddAlien("a", "orbix");
        AddAlien("b", "orbix");
        Assert.False(inventory.IsAlienInventoryFull());
        inventory.DeleteAlien("a");
        AddAlien("c", "orbix");
        AddAlien("d", "orbix");
        Assert.Equal(["b", "c", "d"], Ids(inventory.GetAllAliens()));
        Assert.True(inventory.IsAlienInventoryFull());
    }

    [Fact]
    public void An_answer_that_comes_twice_changes_nothing()
    {
        var owned = AddAlien("a", "orbix", isNew: true);
        AddAlien("a", "rhamok", isNew: true);
        Assert.Same(owned, inventory.GetAlien("a"));
        Assert.Contains(test.Entries, entry => entry.Type == LogType.Warning);
    }

    [Fact]
    public void New_things_are_new_until_somebody_looks()
    {
        AddAlien("a", "orbix", isNew: true);
        AddAlien("b", "orbix");
        Assert.Equal(1, inventory.GetNewAlienCount());
        Assert.Equal(["a"], inventory.RetrieveInventory().GetStringListValue("newTorks"));
        inventory.FlagAlienAsOld("a");
        Assert.Equal(0, inventory.GetNewAlienCount());
        Assert.Empty(inventory.RetrieveInventory().GetStringListValue("newTorks")!);
    }

    [Fact]
    public void Only_an_owned_box_can_be_slotted()
    {
        inventory.SlotLoot(0, "box");
        Assert.False(inventory.IsLootEquipped("box"));
        inventory.AddLoot(new(new LootBaseScriptable(), "", "", new("box", "")), isNew: true);
        inventory.SlotLoot(0, "box");
        Assert.True(inventory.IsLootEquipped("box"));
        inventory.UnSlotLoot(0);
        Assert.False(inventory.IsLootEquipped("box"));
        inventory.SlotLoot(0, "box");
        inventory.DeleteLoot("box");
        Assert.Equal("", inventory.GetLootLoadOut()[0].SlottedItem);
    }

    [Fact]
    public void Boosts_improve_up_to_their_highest_level()
    {
        var hero = AddHero("a", "vell", boosts: [4, 1, 2, 9]);
        for (int i = 0; i < 3; i++) inventory.ImproveCharacterBoost("a", 0);
        inventory.ImproveCharacterBoost("a", 3);
        Assert.Equal([5, 1, 2], hero.Progress.BoostSlots.Select(slot => slot.Current));
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 1)]
    [InlineData(3, 2)]
    [InlineData(5, 4)]
    public void Stars_open_weapon_slots(int tier, int usable) =>
        Assert.Equal(usable, AddHero("a", "vell", tier).EquippedWeapons.Count(slot => slot.WeaponType == EquipmentType.weapon));

    [Fact]
    public void An_aliens_record_follows_its_progress()
    {
        var alien = AddAlien("a", "orbix");
        inventory.SetAlienLevel("a", 7);
        alien.EquipTo("hero");
        Assert.Equal((7, "hero"), (alien.Export().GetIntValue("level"), alien.Export().GetStringValue("ownerID")));
    }

    MutableInventoryAlienInstance AddAlien(string id, string baseID, int tier = 1, int level = 1, bool isNew = false)
    {
        var representation = new AlienRepresentation("", "", "", new AlienBaseScriptable { BaseID = baseID });
        var alien = new MutableInventoryAlienInstance(representation, new(id, "0", baseID, level, tier, xp: 0, isNew: true));
        inventory.AddAlien(alien, isNew);
        return alien;
    }

    MutableInventoryCharacterInstance AddHero(string id, string baseID, int tier = 1, int[]? boosts = null)
    {
        var representation = new CharacterRepresentation("", "", new CharacterBaseScriptable { BaseID = baseID });
        var hero = new MutableInventoryCharacterInstance(representation, new(tier, 1, 0, boosts), new(id, isNew: true), default);
        inventory.AddCharacter(hero, isNew: false);
        return hero;
    }

    static IEnumerable<string> Ids(IEnumerable<IInventoryAlienInstance> aliens) => aliens.Select(alien => alien.ItemInformation.InstanceID);
}
