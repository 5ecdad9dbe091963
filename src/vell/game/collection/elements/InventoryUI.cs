using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>Gives the screens what the player owns, as elements. Who receives one finishes its lens.</summary>
public sealed class InventoryUI(
    SelectableCharacterWrapperFactory characterWrappers, SelectableAlienWrapperFactory alienWrappers, SelectableCrystalWrapperFactory crystalWrappers,
    IReadableInventory inventory)
{
    /// <summary>Null: the player owns nothing with this id.</summary>
    public MutableLens<ISelectableElement>? GetWrappedItem(string? instanceID)
    {
        if (inventory.GetLoot(instanceID) is { } loot) return Hold(crystalWrappers.Create(loot));
        if (inventory.GetCharacter(instanceID) is { } character) return Hold(characterWrappers.Create(character));
        return inventory.GetAlien(instanceID) is { } alien ? Hold(alienWrappers.Create(alien)) : null;
    }

    /// <summary>The end of the lens is the end of the element.</summary>
    internal static MutableLens<ISelectableElement> Hold(ISelectableElement element)
    {
        var lens = new MutableLens<ISelectableElement>();
        lens.SetData(element);
        lens.Always(element.Cleanup);
        return lens;
    }
}
