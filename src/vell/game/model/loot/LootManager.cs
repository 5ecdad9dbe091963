namespace Vell.Game.Model;

public delegate string LootReadyDelegate();

/// <summary>Raises an event for each slotted crystal whose timer has run out, but only when it is asked to check. Nothing in the game asks it at present.</summary>
public sealed class LootManager(IReadableInventory inventory, InventoryLootHelper lootHelper)
{
    /// <summary>The strings that handlers return have no effect.</summary>
    public event LootReadyDelegate LootReady = () => "";

    public void CheckLootTimers()
    {
        foreach (var slot in inventory.GetLootLoadOut())
        {
            // The loadout has only one slot for crystals, so none can follow an empty one.
            if (slot.SlottedItem.Length == 0) return;
            if (inventory.GetLoot(slot.SlottedItem) is { } loot && lootHelper.GetTimerRemainingSeconds(loot) == 0) LootReady();
        }
    }
}
