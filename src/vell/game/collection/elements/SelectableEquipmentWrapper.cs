namespace Vell.Game.Collection;

/// <summary>A piece of equipment that the player owns, as an element of the screens.</summary>
public sealed class SelectableEquipmentWrapper(IInventoryEquipmentInstance instance, IReadableInventory inventory) : SelectableItemWrapper
{
    public WeakAssetReference HighResAsset => Base.ComplexWeakAsset;
    public EquipmentType WeaponType => Base.WeaponType;
    public int Level => instance.Progress.Level.Current;
    public override string LocalizedName => instance.Representation.LocalizedName;
    public override string LocalizedDescription => instance.Representation.LocalizedDescription;
    public override WeakAssetReference LowResAsset => Base.SimpleWeakAsset;
    public override string EquipLocalizedID => "panel_selection_weapon_equip";
    public override string UnequipLocalizedID => "panel_selection_weapon_unequip";

    // Equipment has no text of its own for this button.
    public override string InfoLocalizedID => "panel_selection_character_info";
    public override int CurrentTier => instance.Progress.StarTier.Current;
    public override string InstanceID => instance.ItemInformation.InstanceID;
    public override bool InUse => inventory.IsWeaponEquipped(InstanceID);
    public override bool IsSwappable => true;
    public override bool IsNew => instance.ItemInformation.IsNew.Current;
    public override bool IsRemovable => true;

    IEquipmentBase Base => instance.Representation.EquipmentBase;

    public override bool ValidateSubCategory(IUISlot againstSlot) =>
        againstSlot is UIWeaponSlot slot && (slot.WeaponType == EquipmentType.any || slot.WeaponType == WeaponType);

    /// <summary>Does nothing: equipment is never marked as seen.</summary>
    public override void FlagAsOld() { }

    /// <summary>Does nothing: the element subscribes to no events.</summary>
    public override void Cleanup() { }

    /// <summary>Returns the values by which lists of equipment are sorted: the level for <c>int</c>, and the stars.</summary>
    protected override object? ResolveValue(Type type)
    {
        if (type == typeof(int)) return Level;
        return type == typeof(SelectableStarTier) ? new SelectableStarTier(CurrentTier) : null;
    }
}

public sealed class SelectableWeaponWrapperFactory : Factory<IInventoryEquipmentInstance, SelectableEquipmentWrapper>;
