/*
 * Puts a loot box into a slot and starts its unlock timer from the date that the server sent.
 */
using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

public sealed class ProfileResponseItemStartUnlockingLootBox(Inventory inventory)
    : ProfileItemInventoryItemInstance, IGameProfileModResponseItem, IProfileResponseDataContainerItem
{
    public DateTime StartUnlockDate { get; private set; }

    public bool TryParseFrom(string sourceKey, IDataContainer container)
    {
        if (!container.TryGetStringValue("instanceID", out string? instanceID)
            || !DateTimeParser.TryParseISO8601DateStringUTC(container.GetStringValue("unlockingDate"), out var start)) return false;
        (InstanceID, StartUnlockDate) = (instanceID, start);
        return true;
    }

    public void ApplyLocalChanges()
    {
        // The response names no slot, so index 0 is always used. The box is slotted before its
        // unlock starts.
        inventory.SlotLoot(slotIndex: 0, InstanceID!);
        inventory.StartLootUnlock(InstanceID!, StartUnlockDate);
    }
}
