using Vell.Framework.Data;

namespace Vell.Game.Model;

/// <summary>The player's collection, to read. Lists are in the order in which things came, unless said otherwise.</summary>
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

    /// <summary>The best alien of each kind, the highest levels first.</summary>
    List<IInventoryAlienInstance> GetHighestValueAliens(int count);
    IInventoryCharacterInstance? GetCharacter(string? instanceID);
    IReadOnlyList<ISlot> GetCharacterLoadOut();
    int GetCurrency(CurrencyType type);

    /// <summary>In the order of the slots, without the empty ones.</summary>
    List<IInventoryAlienInstance> GetEquipedAliens();
    string[] GetEquippedCharacterInstanceIds();
    List<IInventoryCharacterInstance> GetEquippedCharacters();
    ILootInstance? GetLoot(string? instanceID);
    IReadOnlyList<ISlot> GetLootLoadOut();
    int GetNewAlienCount();
    int GetNewCharacterCount();
    int GetNewLootCount();
    int GetNewWeaponCount();
    int GetNumEquippedCharacters();
    int GetNumOwnedCharacters();
    int GetNumEquippedAliens();

    /// <summary>Those that the player would miss least: duplicates first, and of these the lowest star tiers.</summary>
    IReadOnlyList<IInventoryAlienInstance> GetLowestValueAliens(int number);

    /// <summary>As for aliens, but never the hero who is in the team.</summary>
    IReadOnlyList<IInventoryCharacterInstance> GetLowestValueCharacters(int number);
    IInventoryEquipmentInstance? GetWeapon(string? instanceID);
    bool IsAlienEquipped(string? instanceID);
    bool IsAlienBaseEquipped(string baseID);
    bool IsAlienInventoryFull();
    bool IsCharacterEquipped(string? instanceID);
    bool IsCharacterInventoryFull();
    bool IsCurrencySufficient(CurrencyType type, int amount);

    /// <summary>Whether anything owned has this id.</summary>
    bool IsExistingInstance(string instanceID);
    bool IsLootEquipped(string? instanceID);
    bool IsLootInventoryFull();
    bool IsWeaponEquipped(string? instanceID);
    bool IsWeaponInventoryFull();

    /// <summary>Fills the array; places that are left over hold null.</summary>
    void PopulateWithHighestLevelCharacters(IInventoryCharacterInstance?[] topCharacters);

    /// <summary>The ids of what is new.</summary>
    IDataContainer RetrieveInventory();
}
