using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>
/// Gives the screens what the player owns, as elements and as places in the team. Who receives an element finishes its lens; who receives
/// a slot cleans it up.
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

    /// <summary>In a ring.</summary>
    public IReadOnlyList<IUISlot> GetAlienLoadOut()
    {
        IUISlot[] slots = [.. inventory.GetAlienLoadOut().Select(alienSlots.Create)];
        slots.LinkInRing();
        return slots;
    }

    public IUISlot GetCrystalLoadOut() => crystalSlots.Create(inventory.GetLootLoadOut()[0]);

    /// <summary>Null: the player owns nothing with this id.</summary>
    public MutableLens<ISelectableElement>? GetWrappedItem(string? instanceID)
    {
        if (inventory.GetLoot(instanceID) is { } loot) return WrapInLens(crystalWrappers.Create(loot));
        if (inventory.GetCharacter(instanceID) is { } character) return WrapInLens(characterWrappers.Create(character));
        if (inventory.GetWeapon(instanceID) is { } weapon) return WrapInLens(weaponWrappers.Create(weapon));
        return inventory.GetAlien(instanceID) is { } alien ? WrapInLens(alienWrappers.Create(alien)) : null;
    }

    /// <summary>The place where the item is in use, without its neighbours; null: it is in none.</summary>
    public IUISlot? GetWrappedSlottedItem(string? instanceID)
    {
        if (string.IsNullOrEmpty(instanceID)) return null;
        if (Find(inventory.GetCharacterLoadOut()) is { } heroPlace) return characterSlots.Create(heroPlace);
        if (Find(inventory.GetAlienLoadOut()) is { } alienPlace) return alienSlots.Create(alienPlace);
        if (Find(inventory.GetLootLoadOut()) is { } crystalPlace) return crystalSlots.Create(crystalPlace);
        var owner = inventory.GetCharacter(inventory.GetWeapon(instanceID)?.WeaponInformation.Owner);
        return owner != null && Find(owner.EquippedWeapons) is { } weaponPlace ? weaponSlots.Create(weaponPlace) : null;

        T? Find<T>(IReadOnlyList<T> slots) where T : class, IItemSlot => slots.FirstOrDefault(slot => slot.SlottedItem == instanceID);
    }

    /// <summary>The end of the lens is the end of the element.</summary>
    internal static MutableLens<ISelectableElement> WrapInLens(ISelectableElement element)
    {
        var lens = new MutableLens<ISelectableElement>();
        lens.SetData(element);
        lens.Always(element.Cleanup);
        return lens;
    }
}
