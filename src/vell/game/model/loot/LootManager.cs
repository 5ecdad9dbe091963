namespace Vell.Game.Model;

public delegate string LootReadyDelegate();

/// <summary>Tells when the timer of a slotted loot box is over; somebody has to ask it to look.</summary>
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
