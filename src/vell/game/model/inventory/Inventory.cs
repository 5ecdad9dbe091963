/*
 * Holds the owned heroes, aliens, weapons and crystals by instance id, together with the team
 * slots, the currencies and the ids of items not yet looked at. Items enter through the Add
 * methods, which share one generic helper, and are then changed in place by id; most setters
 * ignore an id that isn't owned. Slots refer to items by id only, so heroes and aliens must be
 * unequipped before they are deleted. The lists of new ids are mirrored into a data container that
 * the reading half of the class returns.
 */
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Model;

/// <summary>
/// The player's collection as the server last reported it, and the team that the player is putting together. Only server
/// responses and the loadout screens change it.
/// </summary>
public sealed partial class Inventory : IReadableInventory
{
    /// <summary>
    /// These counts both size the slot arrays and bound the slot indexes that the equip methods
    /// accept.
    /// </summary>
    public const int kNumCharacterLoadOut = 1;
    public const int kNumAlienLoadOut = 3;
    public const int kNumLootLoadOut = 1;
    /// <summary>
    /// The keys of the lists in the container that RetrieveInventory returns. The text of the alien
    /// key differs from its constant's name, so readers should use the constant.
    /// </summary>
    public const string kNewCharacters = "newCharacters";
    public const string kNewLoots = "newLoots";
    public const string kNewAliens = "newTorks";

    readonly GameConstantsScriptable _gameConstants;

    // Ordered, because a plain dictionary would put new items into the gaps that removed ones left.
    readonly OrderedDictionary<string, MutableInventoryCharacterInstance> _characters = [];
    readonly OrderedDictionary<string, MutableInventoryAlienInstance> _aliens = [];

    // Always empty at present, like the permanent weapons: players can't get weapons.
    readonly OrderedDictionary<string, MutableInventoryEquipmentInstance> _weapons = [];
    readonly OrderedDictionary<string, LootInstance> _loots = [];
    readonly Dictionary<string, MutableInventoryEquipmentInstance> _permanentWeapons = [];
    /// <summary>
    /// Deleting an item leaves its id in these lists, and Add relies on that when the item comes
    /// back. Weapons have no such list.
    /// </summary>
    readonly List<string> _newAliens = [], _newCharacters = [], _newLootBoxes = [];
    readonly Slot[] _characterLoadOut = CreateLoadOut(kNumCharacterLoadOut);
    readonly Slot[] _alienLoadOut = CreateLoadOut(kNumAlienLoadOut);
    readonly Slot[] _lootLoadOut = CreateLoadOut(kNumLootLoadOut);
    readonly Wallet _wallet = new();
    MutableDataContainer _inventoryData = new();

    public Inventory(GameConstantsScriptable gameConstants)
    {
        _gameConstants = gameConstants;
        // Writes three empty lists, so that the keys exist before the first item is added.
        StoreNewItems();
    }

    /// <summary>
    /// Adds an item and returns its id. A new item is marked as such until the player looks at it. An item that is already owned isn't replaced.
    /// </summary>
    public string AddCharacter(MutableInventoryCharacterInstance characterInstance, bool isNew) => Add(
        _characters, characterInstance.ItemInformation.InstanceID, characterInstance, _newCharacters, isNew, characterInstance.FlagAsOld);

    /// <inheritdoc cref="AddCharacter"/>
    public string AddAlien(MutableInventoryAlienInstance alienInstance, bool isNew) =>
        Add(_aliens, alienInstance.ItemInformation.InstanceID, alienInstance, _newAliens, isNew, alienInstance.FlagAsOld);

    /// <inheritdoc cref="AddCharacter"/>
    public string AddLoot(LootInstance lootInstance, bool isNew) =>
        Add(_loots, lootInstance.InstanceID, lootInstance, _newLootBoxes, isNew, lootInstance.FlagAsOld);

    /// <summary>Returns the remaining heroes. Doesn't remove the hero from the team, so unequip it first.</summary>
    public IReadOnlyList<IInventoryCharacterInstance> DeleteCharacter(string instanceID)
    {
        // Must run before the removal: UnequipWeapon gives up when it can't find the hero, and the
        // weapons would go on naming a deleted owner.
        UnequipCharacterWeapons(instanceID);
        _characters.Remove(instanceID);
        return GetAllCharacters();
    }

    /// <summary>Doesn't remove the alien from the team, so unequip it first.</summary>
    public bool DeleteAlien(string instanceID) => _aliens.Remove(instanceID);

    /// <summary>
    /// Returns false if the weapon isn't owned. A weapon with an owner requires that hero to be in
    /// _characters, because the indexer throws on an unknown id; DeleteCharacter upholds this by
    /// releasing the weapons first.
    /// </summary>
    public bool DeleteWeapon(string instanceID)
    {
        if (!_weapons.TryGetValue(instanceID, out var weapon)) return false;
        string owner = weapon.WeaponInformation.Owner;
        if (owner.Length > 0)
        {
            foreach (var slot in _characters[owner].EquippedWeapons)
                if (slot.SlottedItem == instanceID) UnequipWeapon(owner, slot.SlotIndex);
        }
        return _weapons.Remove(instanceID);
    }

    /// <summary>
    /// Unlike the deletion of heroes and aliens, this empties the slot itself, and does so first,
    /// so that the slot never names a crystal that is gone.
    /// </summary>
    public bool DeleteLoot(string instanceID)
    {
        RemoveFromSlots(_lootLoadOut, instanceID);
        return _loots.Remove(instanceID);
    }

    public void UnequipCharacterWeapons(string characterInstanceID)
    {
        for (int i = 0; i < MutableInventoryCharacterInstance.kNumWeaponsLoadOut; i++) UnequipWeapon(characterInstanceID, i);
    }

    /// <summary>
    /// The pairing is recorded twice, as the weapon's owner and as the id in the hero's slot, so
    /// both are cleared together. A slot without an owned weapon is left untouched.
    /// </summary>
    public void UnequipWeapon(string characterInstanceID, int slotIndex)
    {
        if (!_characters.TryGetValue(characterInstanceID, out var hero)) return;
        if (!_weapons.TryGetValue(hero.EquippedWeapons[slotIndex].SlottedItem, out var weapon)) return;
        weapon.Unequip();
        hero.EquipWeapon("", slotIndex);
    }

    public void EquipWeapon(string weaponInstanceID, int slotIndex, string characterInstanceID)
    {
        if (!_characters.TryGetValue(characterInstanceID, out var hero) || !_weapons.TryGetValue(weaponInstanceID, out var weapon)) return;
        // Releases the weapon that is in the slot now. If its id were simply overwritten, that
        // weapon would still name this hero as its owner.
        UnequipWeapon(characterInstanceID, slotIndex);
        hero.EquipWeapon(weaponInstanceID, slotIndex);
        weapon.EquipTo(characterInstanceID);
    }

    /// <summary>
    /// Takes the new total, not the gain.
    /// </summary>
    public void SetCharacterXP(string instanceID, int xp) => _characters.GetValueOrDefault(instanceID)?.CharacterProgress.XP.UpdateValue(xp);
    public void SetAlienXP(string instanceID, int xp) => _aliens.GetValueOrDefault(instanceID)?.AlienProgress.XP.UpdateValue(xp);

    /// <summary>
    /// Returns the changed alien, or null if the id isn't owned. The level and star tier setters
    /// below follow the same pattern.
    /// </summary>
    public IInventoryAlienInstance? SetAlienLevel(string instanceID, int newLevel)
    {
        var alien = _aliens.GetValueOrDefault(instanceID);
        alien?.AlienProgress.Level.UpdateValue(newLevel);
        return alien;
    }

    public IInventoryCharacterInstance? SetCharacterLevel(string instanceID, int newLevel)
    {
        var hero = _characters.GetValueOrDefault(instanceID);
        hero?.CharacterProgress.Level.UpdateValue(newLevel);
        return hero;
    }

    public IInventoryCharacterInstance? UpgradeCharacter(string instanceID, int starTier)
    {
        var hero = _characters.GetValueOrDefault(instanceID);
        hero?.CharacterProgress.StarTier.UpdateValue(starTier);
        return hero;
    }

    public IInventoryAlienInstance? UpgradeAlien(string instanceID, int starTier)
    {
        var alien = _aliens.GetValueOrDefault(instanceID);
        alien?.AlienProgress.StarTier.UpdateValue(starTier);
        return alien;
    }

    /// <summary>
    /// Raises the level by one and stops at the limit: with a limit of 5, level 4 becomes 5 and
    /// level 5 stays. A slot index past the hero's boosts is ignored.
    /// </summary>
    public void ImproveCharacterBoost(string characterInstanceID, int boostSlot)
    {
        if (!_characters.TryGetValue(characterInstanceID, out var hero) || boostSlot >= hero.CharacterProgress.BoostSlots.Count) return;
        var level = hero.CharacterProgress.BoostSlots[boostSlot];
        if (level.Current < _gameConstants.MaxBoostImprovementLevel) level.UpdateValue(level.Current + 1);
    }

    public void SetCharacterEnergy(string characterInstanceID, EnergyAtTimestamp timestamp)
    {
        if (_characters.TryGetValue(characterInstanceID, out var hero)) hero.EnergyAtTimestamp = timestamp;
    }

    /// <summary>
    /// Newness is kept in two places: the id list feeds RetrieveInventory, and the flag on the item
    /// feeds GetNewCharacterCount. Both must change, or the two would disagree.
    /// </summary>
    public void FlagCharacterAsOld(string id)
    {
        RemoveFromNewItems(_newCharacters, id);
        _characters.GetValueOrDefault(id)?.FlagAsOld();
    }

    public void FlagAlienAsOld(string id)
    {
        RemoveFromNewItems(_newAliens, id);
        _aliens.GetValueOrDefault(id)?.FlagAsOld();
    }

    public void FlagLootAsOld(string id)
    {
        RemoveFromNewItems(_newLootBoxes, id);
        _loots.GetValueOrDefault(id)?.FlagAsOld();
    }

    public void FlagWeaponAsOld(string id) => _weapons.GetValueOrDefault(id)?.FlagAsOld();

    /// <summary>Puts the alien into the slot, and takes it out of its previous slot.</summary>
    public void EquipAlien(int slotIndex, string alienInstanceID)
    {
        // Only the upper bound is tested, so the index must not be negative.
        if (slotIndex >= kNumAlienLoadOut) return;
        // The target slot is skipped, so that putting an alien where it already is raises one
        // event, not two. Moving an alien from slot 0 to slot 2 empties slot 0, and whatever was
        // in slot 2 leaves the team rather than swapping places. With an empty id, as UnequipAlien
        // passes, no previous slot is found and the target is just emptied.
        var previousSlot = Array.Find(_alienLoadOut, slot => slot.SlotIndex != slotIndex && Holds(slot, alienInstanceID));

        // Both slots change before their events are raised, so that event handlers find the alien in exactly one slot.
        previousSlot?.SetSilently("");
        _alienLoadOut[slotIndex].SetSilently(alienInstanceID);
        previousSlot?.RaiseSlotChanged();
        _alienLoadOut[slotIndex].RaiseSlotChanged();
    }

    public void UnequipAlien(int slotIndex) => EquipAlien(slotIndex, "");
    public void UnequipAlien(string alienInstanceID) => RemoveFromSlots(_alienLoadOut, alienInstanceID);

    /// <summary>
    /// With a single hero slot there is no previous slot to clear. The id isn't checked against the
    /// owned heroes.
    /// </summary>
    public void EquipCharacter(int slotIndex, string characterInstanceID)
    {
        if (slotIndex < kNumCharacterLoadOut) _characterLoadOut[slotIndex].Set(characterInstanceID);
    }

    public void UnequipCharacter(int slotIndex) => EquipCharacter(slotIndex, "");
    public void UnequipCharacter(string characterInstanceID) => RemoveFromSlots(_characterLoadOut, characterInstanceID);

    /// <summary>
    /// Accepts only an owned crystal, and doesn't start its timer; StartLootUnlock does that
    /// separately.
    /// </summary>
    public void SlotLoot(int slotIndex, string lootInstanceID)
    {
        if (slotIndex < kNumLootLoadOut && _loots.ContainsKey(lootInstanceID)) _lootLoadOut[slotIndex].Set(lootInstanceID);
    }

    public void UnSlotLoot(int slotIndex)
    {
        if (slotIndex < kNumLootLoadOut) _lootLoadOut[slotIndex].Set("");
    }

    public void StartLootUnlock(string lootInstanceID, DateTime utcStartUnlock) =>
        _loots.GetValueOrDefault(lootInstanceID)?.StartUnlock(utcStartUnlock);

    /// <summary>
    /// Replaces the earlier reduction instead of adding to it.
    /// </summary>
    public void SetLootTimerSecondsReduced(string lootInstanceID, int secondsReduced)
    {
        if (_loots.TryGetValue(lootInstanceID, out var loot)) loot.SecondsTimerReduced = secondsReduced;
    }

    /// <summary>Sets the new total; the amount isn't a difference.</summary>
    public void SetCurrency(CurrencyType type, int amount) => _wallet.SetCurrency(type, amount);

    /// <summary>Clears only the data that <see cref="RetrieveInventory"/> returns.</summary>
    public void DebugClearInventory()
    {
        // The lists of new ids are kept, so the next StoreNewItems writes their contents back into
        // the new container.
        _inventoryData = new();
        foreach (string key in new[] { kNewAliens, kNewCharacters, kNewLoots }) _inventoryData.SetValue(key, new List<string>());
    }

    /// <summary>
    /// The id is returned in each case, even for a duplicate, whose flag and list entry stay as
    /// they were. The delegate is needed because T has no constraint through which the item could
    /// be marked.
    /// </summary>
    string Add<T>(OrderedDictionary<string, T> owned, string id, T item, List<string> newItems, bool isNew, Action flagAsOld)
    {
        if (!owned.TryAdd(id, item))
        {
            Snitch.LogWarning($"Already owned, so it is not added again: {id}");
            return id;
        }
        if (isNew)
        {
            newItems.Add(id);
            StoreNewItems();
        }
        // Items are created as new, so an old one must be marked, unless the player hadn't looked at it when it was removed.
        else if (!newItems.Contains(id)) flagAsOld();
        return id;
    }

    void RemoveFromNewItems(List<string> newItems, string id)
    {
        // The container is rewritten only if the id was in the list.
        if (newItems.Remove(id)) StoreNewItems();
    }

    void StoreNewItems()
    {
        _inventoryData.SetValue(kNewAliens, _newAliens);
        _inventoryData.SetValue(kNewCharacters, _newCharacters);
        _inventoryData.SetValue(kNewLoots, _newLootBoxes);
    }

    /// <summary>
    /// Holds rejects empty ids, so an empty argument changes no slot.
    /// </summary>
    static void RemoveFromSlots(Slot[] slots, string instanceID)
    {
        foreach (var slot in slots)
            if (Holds(slot, instanceID)) slot.Set("");
    }

    /// <summary>
    /// Each slot's index equals its place in the array, which EquipAlien relies on when it compares
    /// SlotIndex with the requested index.
    /// </summary>
    static Slot[] CreateLoadOut(int count) => [.. Enumerable.Range(0, count).Select(index => new Slot(index, isEditable: true))];
}
