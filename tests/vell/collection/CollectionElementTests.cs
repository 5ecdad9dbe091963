/*
 * Checks the elements through which the collection's screens see the items of the player. The
 * tests change the Inventory, which holds the items, and then read the wrappers that InventoryUI
 * gives for the same instance IDs. Both come from the services of one test scene, so a change in
 * the inventory has to show in the wrappers without further calls.
 */
using Vell.Framework.Online;
using Vell.Tests.Menu;

namespace Vell.Tests.Collection;

public sealed class CollectionElementTests : IDisposable
{
    readonly TestServiceScene scene = new();
    readonly Inventory inventory;
    readonly InventoryUI items;

    public CollectionElementTests() => (inventory, items) = (scene.Services.Resolve<Inventory>(), scene.Services.Resolve<InventoryUI>());

    public void Dispose() => scene.Dispose();

    /// <summary>
    /// The aliens differ only in their instance IDs. They start at level 3, so the levels 4 and 5
    /// that a test sets are rises.
    /// </summary>
    void AddAliens(params string[] ids)
    {
        foreach (string id in ids)
        {
            scene.Services.Resolve<InventoryAlienCreator>().TryCreateAlienInstance(out var alien, "vespra", archetypeID: "0", id, tier: 2, level: 3, xp: 0);
            inventory.AddAlien(alien!, isNew: true);
        }
    }

    /// <summary>Returns the UI's representation of an item.</summary>
    T GetElement<T>(string id) => (T)items.GetWrappedItem(id)!.Data;

    [Fact]
    public void An_element_reports_changes_of_its_alien_until_its_lens_ends()
    {
        AddAliens("a");
        var lens = items.GetWrappedItem("a")!;
        var alien = (SelectableAlienWrapper)lens.Data;
        int changes = 0, cost = alien.BasicLevelCost.Current;
        alien.onChange += () => changes++;
        inventory.SetAlienLevel("a", 4);
        Assert.Equal(1, changes);
        Assert.Equal(4, alien.CurrentLevel);
        Assert.True(alien.BasicLevelCost.Current > cost);

        // Ends only the reports: the count stays at 1, while the level is still read from the
        // inventory and becomes 5.
        lens.Finish();
        inventory.SetAlienLevel("a", 5);
        Assert.Equal(1, changes);
        Assert.Equal(5, alien.CurrentLevel);
    }

    [Fact]
    public void A_crystal_element_shows_the_best_star_tier_inside_and_a_price_that_falls_with_time()
    {
        scene.Services.Resolve<InventoryLootBoxCreator>().CreateLootBoxInstance(
            out var crystalInstance, "crystal_rare", "box", readyToOpen: false, startUnlockDate: null, timerReducedBySeconds: 0);
        inventory.AddLoot(crystalInstance!, isNew: true);
        var crystal = GetElement<SelectableLootWrapper>("box");
        int price = crystal.Price.Current;
        Assert.True(price > 0);
        // The single & runs both calls in any case, so that both results are assigned for the
        // checks below.
        Assert.True(crystal.TryResolve(out SelectableStarTier? bestTier) & crystal.TryResolve(out int rank));
        // For example, a star tier of 4 with a chance of .25 gives the rank 4 * 100 + 25 = 425.
        var bestChance = crystalInstance!.LootBase.GetTopLootChances(1)[0];
        Assert.Equal(bestChance.StarTier, bestTier!.Tier);
        // Crystals are sorted by their best star tier, and then by its chance in percent.
        Assert.Equal(bestChance.StarTier * 100 + (int)(bestChance.Chance * 100), rank);

        inventory.SetLootTimerSecondsReduced("box", (int)crystalInstance.TimeToUnlock / 2);
        // The price changes only once per second.
        Assert.Equal(price, crystal.Price.Current);
        // Stands for the second that passes. Half of the time is still left, so the price is lower
        // but not yet zero.
        scene.Services.Resolve<ITimeService>().FireTick();
        Assert.InRange(crystal.Price.Current, 1, price - 1);
    }

    [Fact]
    public void The_team_slots_form_a_ring_and_an_alien_that_moves_leaves_its_old_slot()
    {
        AddAliens("a", "b");
        var slots = items.GetAlienLoadOut();
        // Slot 2 is the last of the three, so its next slot is the first one again.
        Assert.Equal(slots[0], slots[2].NextSlot);
        Assert.Equal(slots[2], slots[0].PreviousSlot);

        slots[0].SetElement(items.GetWrappedItem("a"));
        slots[1].SetElement(items.GetWrappedItem("b"));
        // Slot 0 isn't emptied here: setting the element in slot 2 has to do that, and the alien
        // must still count as in use afterwards.
        slots[2].SetElement(slots[0].Element);
        Assert.Equal([null, "b", "a"], slots.Select(slot => slot.Element?.Data.InstanceID));
        Assert.True(GetElement<SelectableAlienWrapper>("a").InUse);

        // Returns the slot in which the alien is.
        items.GetWrappedSlottedItem("b")!.SetElement(null);
        Assert.Equal([null, null, "a"], slots.Select(slot => slot.Element?.Data.InstanceID));
        // An alien that is in no slot has no slotted item, though the inventory still owns it.
        Assert.Null(items.GetWrappedSlottedItem("b"));
    }
}
