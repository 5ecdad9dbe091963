using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>A hero's slot for a piece of equipment. It only shows the selected item and doesn't save the choice.</summary>
public sealed class UIWeaponSlot(IWeaponSlot slot, InventoryUI inventoryUI) : AbsUISlot(slot, inventoryUI)
{
    public EquipmentType WeaponType => slot.WeaponType;

    public override void SetElement(ILens<ISelectableElement>? element) => Show(element?.Data.InstanceID);
}

public sealed class UIWeaponSlotFactory : Factory<IWeaponSlot, UIWeaponSlot>;
