using Vell.Framework.Online;
using Vell.Game.WorldMap;

namespace Vell.Game.Profile;

/// <summary>Fills the game's empty copy of the profile with the one that was received at the start of the session.</summary>
public sealed class RetrievedProfileApplier(
    Inventory inventory, InventoryAlienCreator alienCreator, InventoryCharacterCreator characterCreator,
    InventoryLootBoxCreator lootBoxCreator, WorldMapProgressManager progressManager, MutableCustomItemStore customItemStore)
{
    /// <summary>Skips items that no longer exist in the game.</summary>
    public void ApplyProfileItems(ProfileItemCollection<IGameProfileRetrievalItem> items)
    {
        foreach (var currency in items.EnumerateAll<ProfileRetrievalItemCurrency>())
            inventory.SetCurrency(currency.CurrencyType, currency.TotalAmount);
        foreach (var item in items.EnumerateAll<ProfileRetrievalItemLootBox>())
            if (lootBoxCreator.TryCreateLootBoxInstance(out var lootBox, item)) inventory.AddLoot(lootBox, isNew: false);
        foreach (var item in items.EnumerateAll<ProfileRetrievalItemCharacter>())
            if (characterCreator.TryCreateCharacterInstance(out var character, item)) inventory.AddCharacter(character, isNew: false);
        foreach (var item in items.EnumerateAll<ProfileRetrievalItemAlien>())
            if (alienCreator.TryCreateAlienInstance(out var alien, item)) inventory.AddAlien(alien, isNew: false);

        var characterIDs = items.GetFirst<ProfileRetrievalItemEquippedCharacters>()?.EquippedCharacterInstanceIDs ?? [];
        // Heroes that the game no longer has are left out. If the player has no others, the id stays in the slot: battles are locked while the slot is empty,
        // but don't need the hero itself.
        for (int slot = 0; slot < characterIDs.Count; slot++)
            if (inventory.GetCharacter(characterIDs[slot]) != null || inventory.GetNumOwnedCharacters() == 0) inventory.EquipCharacter(slot, characterIDs[slot]);
        var alienIDs = items.GetFirst<ProfileRetrievalItemEquippedAliens>()?.EquippedAlienInstanceIDs ?? [];
        for (int slot = 0; slot < alienIDs.Count; slot++)
            if (inventory.GetAlien(alienIDs[slot]) != null) inventory.EquipAlien(slot, alienIDs[slot]);
        if (items.GetFirst<ProfileRetrievalItemEquippedLootBox>() is { EquippedLootBoxInstanceID: { Length: > 0 } lootBoxID })
            SlotLootBox(lootBoxID);

        foreach (var map in items.EnumerateAll<ProfileRetrievalItemMapProgress>()) ApplyMapProgress(map);
        // The store has held the same items since its creation. They are only replaced by equal ones.
        foreach (var item in items.EnumerateAll<ProfileRetrievalItemCustomItem>()) customItemStore.CreateNewItem(item.Parameters);
    }

    void SlotLootBox(string instanceID)
    {
        inventory.SlotLoot(slotIndex: 0, instanceID);
        // Has no effect at present, because the crystal already has this start time.
        if (inventory.GetLoot(instanceID) is { } lootBox) inventory.StartLootUnlock(instanceID, lootBox.TimeWrapper.UTCStartDateTime);
        else Snitch.LogError("Could not find loot box instance for id: " + instanceID);
    }

    void ApplyMapProgress(ProfileRetrievalItemMapProgress map)
    {
        if (progressManager.GetOrCreateMapProgress(map.MapId) is not { } progress) return;
        foreach (var (zoneId, zone) in map.Zones)
            foreach (var (nodeId, node) in zone.Nodes) progress.CreateNodeSave(zoneId, nodeId).SetState(node.State);
    }
}
