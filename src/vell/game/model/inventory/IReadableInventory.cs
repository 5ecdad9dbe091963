using Vell.Framework.Data;

namespace Vell.Game.Model;

/// <summary>Read access to the player's collection. Lists are in the order in which the items were added, unless stated otherwise.</summary>
public interface IReadableInventory
{
    event WalletChangedDelegate WalletChanged;

    bool AnyCharacterEquipped();
    bool AnyAlienEquipped();
    IReadOnlyList<IInventoryAlienInstance> GetAllAliens();
    IReadOnlyList<IInventoryCharacterInstance> GetAllCharacters();
    IReadOnlyList<ILootInstance> GetAllLoots();
    IReadOnlyList<IInventoryEquipmentInstance> GetAllWeapons();
    IInventoryAlienInstance? GetAlien(string? instanceID);
    IReadOnlyList<ISlot> GetAlienLoadOut();
    string[] GetAliensLoadOutInstanceIds();

    /// <summary>Returns the best alien of each kind, the highest levels first.</summary>
    List<IInventoryAlienInstance> GetHighestValueAliens(int count);
    IInventoryCharacterInstance? GetCharacter(string? instanceID);
    IReadOnlyList<ISlot> GetCharacterLoadOut();
    int GetCurrency(CurrencyType type);

    /// <summary>Returns the aliens in slot order, without empty slots.</summary>
    List<IInventoryAlienInstance> GetEquipedAliens();
    string[] GetEquippedCharacterInstanceIds();
    List<IInventoryCharacterInstance> GetEquippedCharacters();
    ILootInstance? GetLoot(string? instanceID);

    /// <summary>Returns the only slot for crystals. It holds the crystal whose timer was started.</summary>
    IReadOnlyList<ISlot> GetLootLoadOut();
    int GetNewAlienCount();
    int GetNewCharacterCount();
    int GetNewLootCount();
    int GetNewWeaponCount();
    int GetNumEquippedCharacters();
    int GetNumOwnedCharacters();
    int GetNumEquippedAliens();

    /// <summary>Returns the aliens that the player would miss least: duplicates first, and among these the lowest star tiers.</summary>
    IReadOnlyList<IInventoryAlienInstance> GetLowestValueAliens(int number);

    /// <summary>Does the same as <see cref="GetLowestValueAliens"/> for heroes, but never returns the hero in the team.</summary>
    IReadOnlyList<IInventoryCharacterInstance> GetLowestValueCharacters(int number);
    IInventoryEquipmentInstance? GetWeapon(string? instanceID);
    bool IsAlienEquipped(string? instanceID);
    bool IsAlienBaseEquipped(string baseID);
    bool IsAlienInventoryFull();
    bool IsCharacterEquipped(string? instanceID);
    bool IsCharacterInventoryFull();
    bool IsCurrencySufficient(CurrencyType type, int amount);

    /// <summary>Whether the player owns anything with this instance id.</summary>
    bool IsExistingInstance(string instanceID);
    bool IsLootEquipped(string? instanceID);
    bool IsLootInventoryFull();
    bool IsWeaponEquipped(string? instanceID);
    bool IsWeaponInventoryFull();

    /// <summary>Fills the array with the heroes of the highest levels. Unused places are null.</summary>
    void PopulateWithHighestLevelCharacters(IInventoryCharacterInstance?[] topCharacters);

    /// <summary>Returns the ids of the items that the player hasn't looked at yet.</summary>
    IDataContainer RetrieveInventory();
}
