using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>
/// Provides the player's items as elements, and the places of the team as slots. The caller must finish the lens of each element, and clean up each
/// slot.
/// </summary>
public sealed class InventoryUI(
    SelectableCharacterWrapperFactory characterWrappers, SelectableAlienWrapperFactory alienWrappers, SelectableWeaponWrapperFactory weaponWrappers,
    SelectableCrystalWrapperFactory crystalWrappers, UICharacterSlotFactory characterSlots, UIAlienSlotFactory alienSlots,
    UICrystalSlotFactory crystalSlots, UIWeaponSlotFactory weaponSlots, IReadableInventory inventory)
{
    public IReadOnlyList<MutableLens<ISelectableElement>> GetAllCharacters() => [.. inventory.GetAllCharacters().Select(characterWrappers.Create).Select(WrapInLens)];
    public IReadOnlyList<MutableLens<ISelectableElement>> GetAllAliens() => [.. inventory.GetAllAliens().Select(alienWrappers.Create).Select(WrapInLens)];
    public IReadOnlyList<MutableLens<ISelectableElement>> GetAllCrystals() => [.. inventory.GetAllLoots().Select(crystalWrappers.Create).Select(WrapInLens)];
    public IReadOnlyList<MutableLens<ISelectableElement>> GetAllWeapons() => [.. inventory.GetAllWeapons().Select(weaponWrappers.Create).Select(WrapInLens)];

    public IReadOnlyList<IUISlot> GetCharacterLoadOut() => [.. inventory.GetCharacterLoadOut().Select(characterSlots.Create)];

    /// <summary>The slots are linked in a ring.</summary>
    public IReadOnlyList<IUISlot> GetAlienLoadOut()
    {
        IUISlot[] slots = [.. inventory.GetAlienLoadOut().Select(alienSlots.Create)];
        slots.LinkInRing();
        return slots;
    }

    /// <summary>There is a single slot for crystals.</summary>
    public IUISlot GetCrystalLoadOut() => crystalSlots.Create(inventory.GetLootLoadOut()[0]);

    /// <summary>Null if the player owns no item with this id.</summary>
    public MutableLens<ISelectableElement>? GetWrappedItem(string? instanceID)
    {
        if (inventory.GetLoot(instanceID) is { } loot) return WrapInLens(crystalWrappers.Create(loot));
        if (inventory.GetCharacter(instanceID) is { } character) return WrapInLens(characterWrappers.Create(character));
        if (inventory.GetWeapon(instanceID) is { } weapon) return WrapInLens(weaponWrappers.Create(weapon));
        return inventory.GetAlien(instanceID) is { } alien ? WrapInLens(alienWrappers.Create(alien)) : null;
    }

    /// <summary>The slot that holds the item, without links to its neighbours. Null if the item isn't in use.</summary>
    public IUISlot? GetWrappedSlottedItem(string? instanceID)
    {
        if (string.IsNullOrEmpty(instanceID)) return null;
        if (Find(inventory.GetCharacterLoadOut()) is { } heroSlot) return characterSlots.Create(heroSlot);
        if (Find(inventory.GetAlienLoadOut()) is { } alienSlot) return alienSlots.Create(alienSlot);
        if (Find(inventory.GetLootLoadOut()) is { } crystalSlot) return crystalSlots.Create(crystalSlot);
        var owner = inventory.GetCharacter(inventory.GetWeapon(instanceID)?.WeaponInformation.Owner);
        return owner != null && Find(owner.EquippedWeapons) is { } weaponSlot ? weaponSlots.Create(weaponSlot) : null;

        T? Find<T>(IReadOnlyList<T> slots) where T : class, IItemSlot => slots.FirstOrDefault(slot => slot.SlottedItem == instanceID);
    }

    /// <summary>Wraps the element in a lens. When the lens is finished, the element is cleaned up.</summary>
    internal static MutableLens<ISelectableElement> WrapInLens(ISelectableElement element)
    {
        var lens = new MutableLens<ISelectableElement>();
        lens.SetData(element);
        lens.Always(element.Cleanup);
        return lens;
    }
}
