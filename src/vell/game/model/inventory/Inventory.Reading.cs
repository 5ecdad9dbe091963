/*
 * Answers queries about the collection and the team from the dictionaries, slot arrays and wallet
 * that the other half of the class maintains. Items are kept by instance id, while the slots store
 * only such ids, so a query about the team first reads a slot and then looks the item up. The
 * GetAll methods return snapshots, whereas the loadouts and the data from RetrieveInventory are
 * the live objects. Ranking by value is left to InventoryRanking.
 */
using Vell.Framework.Data;

namespace Vell.Game.Model;

public sealed partial class Inventory
{
    public event WalletChangedDelegate WalletChanged
    {
        add => _wallet.WalletChanged += value;
        remove => _wallet.WalletChanged -= value;
    }

    /// <summary>
    /// Each call copies the values into a new list, so a caller can add or delete items while it
    /// iterates over the result.
    /// </summary>
    public IReadOnlyList<IInventoryAlienInstance> GetAllAliens() => [.. _aliens.Values];
    public IReadOnlyList<IInventoryCharacterInstance> GetAllCharacters() => [.. _characters.Values];
    public IReadOnlyList<ILootInstance> GetAllLoots() => [.. _loots.Values];
    public IReadOnlyList<IInventoryEquipmentInstance> GetAllWeapons() => [.. _weapons.Values];

    /// <summary>
    /// A null id is replaced with an empty one, because a dictionary lookup throws on a null key.
    /// </summary>
    public IInventoryAlienInstance? GetAlien(string? instanceID) => _aliens.GetValueOrDefault(instanceID ?? "");
    public IInventoryCharacterInstance? GetCharacter(string? instanceID) => _characters.GetValueOrDefault(instanceID ?? "");
    public ILootInstance? GetLoot(string? instanceID) => _loots.GetValueOrDefault(instanceID ?? "");
    /// <summary>
    /// Permanent weapons are found only here and through IsWeaponEquipped; GetAllWeapons, the
    /// counts and IsExistingInstance look at _weapons alone.
    /// </summary>
    public IInventoryEquipmentInstance? GetWeapon(string? instanceID) =>
        _weapons.GetValueOrDefault(instanceID ?? "") ?? _permanentWeapons.GetValueOrDefault(instanceID ?? "");

    public IReadOnlyList<ISlot> GetAlienLoadOut() => _alienLoadOut;
    public IReadOnlyList<ISlot> GetCharacterLoadOut() => _characterLoadOut;
    public IReadOnlyList<ISlot> GetLootLoadOut() => _lootLoadOut;

    /// <summary>
    /// OfType drops the nulls that GetAlien returns for empty slots and for ids that are no longer
    /// owned.
    /// </summary>
    public List<IInventoryAlienInstance> GetEquipedAliens() =>
        [.. _alienLoadOut.Select(slot => GetAlien(slot.SlottedItem)).OfType<IInventoryAlienInstance>()];
    public List<IInventoryCharacterInstance> GetEquippedCharacters() =>
        [.. _characterLoadOut.Select(slot => GetCharacter(slot.SlottedItem)).OfType<IInventoryCharacterInstance>()];

    public string[] GetAliensLoadOutInstanceIds() => [.. GetEquipedAliens().Select(alien => alien.ItemInformation.InstanceID)];
    public string[] GetEquippedCharacterInstanceIds() => [.. GetEquippedCharacters().Select(hero => hero.ItemInformation.InstanceID)];

    /// <summary>
    /// Counts the slots with an id, without checking that the alien is still owned. It matches
    /// GetEquipedAliens only if aliens are unequipped before they are deleted.
    /// </summary>
    public int GetNumEquippedAliens() => _alienLoadOut.Count(slot => slot.SlottedItem.Length > 0);
    public int GetNumEquippedCharacters() => _characterLoadOut.Count(slot => slot.SlottedItem.Length > 0);
    public int GetNumOwnedCharacters() => _characters.Count;
    public bool AnyAlienEquipped() => GetNumEquippedAliens() > 0;
    public bool AnyCharacterEquipped() => GetNumEquippedCharacters() > 0;

    public bool IsAlienEquipped(string? instanceID) => _alienLoadOut.Any(slot => Holds(slot, instanceID));
    public bool IsCharacterEquipped(string? instanceID) => _characterLoadOut.Any(slot => Holds(slot, instanceID));
    public bool IsLootEquipped(string? instanceID) => _lootLoadOut.Any(slot => Holds(slot, instanceID));
    public bool IsWeaponEquipped(string? instanceID) => GetWeapon(instanceID) is { WeaponInformation.Owner.Length: > 0 };
    public bool IsAlienBaseEquipped(string baseID) => GetEquipedAliens().Exists(alien => alien.Representation.AlienBase.BaseID == baseID);

    public int GetNewAlienCount() => _aliens.Values.Count(alien => alien.ItemInformation.IsNew.Current);
    public int GetNewCharacterCount() => _characters.Values.Count(hero => hero.ItemInformation.IsNew.Current);
    public int GetNewLootCount() => _loots.Values.Count(loot => loot.IsNew);
    public int GetNewWeaponCount() => _weapons.Values.Count(weapon => weapon.ItemInformation.IsNew.Current);

    public bool IsAlienInventoryFull() => _aliens.Count >= _gameConstants.CollectionCountLimit;
    public bool IsCharacterInventoryFull() => _characters.Count >= _gameConstants.CollectionCountLimit;
    public bool IsLootInventoryFull() => _loots.Count >= _gameConstants.CollectionCountLimit;
    public bool IsWeaponInventoryFull() => _weapons.Count >= _gameConstants.CollectionCountLimit;

    public int GetCurrency(CurrencyType type) => _wallet.GetCurrency(type);
    public bool IsCurrencySufficient(CurrencyType type, int amount) => GetCurrency(type) >= amount;

    public bool IsExistingInstance(string instanceID) =>
        _loots.ContainsKey(instanceID) || _characters.ContainsKey(instanceID)
        || _weapons.ContainsKey(instanceID) || _aliens.ContainsKey(instanceID);

    public List<IInventoryAlienInstance> GetHighestValueAliens(int count) => InventoryRanking.GetMostValuable(GetAllAliens(), count);
    public IReadOnlyList<IInventoryAlienInstance> GetLowestValueAliens(int number) => InventoryRanking.GetLeastValuable(GetAllAliens(), number);

    /// <summary>
    /// The hero in the team is filtered out before the ranking, so that it doesn't use up one of
    /// the requested places.
    /// </summary>
    public IReadOnlyList<IInventoryCharacterInstance> GetLowestValueCharacters(int number) => InventoryRanking.GetLeastValuable(
        [.. GetAllCharacters().Where(hero => !IsCharacterEquipped(hero.ItemInformation.InstanceID))], number);

    public void PopulateWithHighestLevelCharacters(IInventoryCharacterInstance?[] topCharacters)
    {
        // CopyTo overwrites only as many places as there are heroes, so old entries must go first.
        // With an array of 3 and 2 owned heroes, index 2 stays null. Heroes of equal level are
        // ordered by star tier, and those still equal keep the order in which they were added.
        Array.Clear(topCharacters);
        var best = GetAllCharacters()
            .OrderByDescending(hero => hero.Progress.Level.Current).ThenByDescending(hero => hero.Progress.StarTier.Current)
            .Take(topCharacters.Length).ToArray();
        best.CopyTo(topCharacters, 0);
    }

    /// <summary>
    /// Hands out the live container. After DebugClearInventory a container fetched earlier is no
    /// longer updated.
    /// </summary>
    public IDataContainer RetrieveInventory() => _inventoryData;

    /// <summary>
    /// An empty slot stores an empty id, so without the length check a search for an empty id would
    /// match each empty slot.
    /// </summary>
    static bool Holds(Slot slot, string? instanceID) => slot.SlottedItem.Length > 0 && slot.SlottedItem == instanceID;
}
