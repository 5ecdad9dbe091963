namespace Vell.Game.Model;

public delegate string LootReadyDelegate();

/// <summary>Raises an event for each slotted loot box whose timer has run out, but only when it is asked to check.</summary>
public sealed class LootManager(IReadableInventory inventory, InventoryLootHelper lootHelper)
{
    public event LootReadyDelegate LootReady = () => "";

    public void CheckLootTimers()
    {
        foreach (var slot in inventory.GetLootLoadOut())
        {
            if (slot.SlottedItem.Length == 0) return;
            if (inventory.GetLoot(slot.SlottedItem) is { } loot && lootHelper.GetTimerRemainingSeconds(loot) == 0) LootReady();
        }
    }
}
