/*
 * Turns the server's description of a crystal into a LootInstance, and makes ids for crystals
 * still to be granted. TryCreateLootBoxInstance unpacks the profile item and passes it to
 * CreateLootBoxInstance, which looks up the definition, builds a fresh record and then applies the
 * timer state. Nothing is added to the inventory here; the caller gets the instance.
 */
using System.Diagnostics.CodeAnalysis;
using Kestra.Vantrel.Util;
using Vell.Framework.Localization;
using Vell.Game.Profile;

namespace Vell.Game.Model;

/// <summary>Creates owned crystals (loot boxes) from server data, and ids for crystals that the server is asked to grant.</summary>
public sealed class InventoryLootBoxCreator(
    LocalizationHelper localizationHelper, VellScriptableDatabase scriptableDatabase, IReadableInventory inventory)
{
    public string GenerateUniqueLootInstanceID()
    {
        // The callback reports an id as taken if the inventory already holds a crystal with it.
        string id = IdGeneration.GenerateInstanceId("lootbox-", id => inventory.GetLoot(id) != null);
        Snitch.LogColor("red", "loot id: " + id);
        return id;
    }

    public bool TryCreateLootBoxInstance([NotNullWhen(true)] out LootInstance? instance, ProfileItemLootBox newLootBoxInfo) =>
        CreateLootBoxInstance(
            out instance, newLootBoxInfo.BaseID!, newLootBoxInfo.InstanceID!, newLootBoxInfo.ReadyToOpen, newLootBoxInfo.StartUnlockDate,
            newLootBoxInfo.TimerReducedBySeconds);

    public bool CreateLootBoxInstance(
        [NotNullWhen(true)] out LootInstance? instance, string baseID, string instanceID, bool readyToOpen, DateTime? startUnlockDate,
        int timerReducedBySeconds)
    {
        instance = null;
        // An unknown base id is logged and reported as false with a null instance, so callers must
        // check the result.
        if (scriptableDatabase.GetLootBase(baseID) is not { } lootBase)
        {
            Snitch.LogError($"Could not retrieve loot box base '{baseID}' while trying to create loot box instance: {instanceID}");
            return false;
        }
        // A negative reduction counts as 0, because it would otherwise lengthen the timer:
        // InventoryLootHelper subtracts it from the duration.
        instance = new(lootBase, localizationHelper.GetName(lootBase), localizationHelper.GetDescription(lootBase), new(instanceID, baseID))
        {
            SecondsTimerReduced = Math.Max(0, timerReducedBySeconds),
            IsUnlockedAlready = readyToOpen,
        };
        // The new record says NotStarted, so this start time is accepted. Without a date the timer
        // stays unstarted.
        if (startUnlockDate is { } start) instance.StartUnlock(start);
        return true;
    }
}
