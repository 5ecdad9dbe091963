using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>A slot in the player's team. It plays a sound when it is filled or emptied.</summary>
public abstract class UITeamSlot(ISlot slot, InventoryUI inventoryUI, UISoundManager uiSoundManager) : AbsUISlot(slot, inventoryUI)
{
    public int SlotIndex => slot.SlotIndex;

    public sealed override void SetElement(ILens<ISelectableElement>? element)
    {
        string instanceID = element?.Data.InstanceID ?? "";
        bool isChange = instanceID.Length > 0 || slot.SlottedItem.Length > 0;
        Equip(slot.SlotIndex, instanceID);
        // Heroes leave the team with the same sound as aliens.
        if (isChange) uiSoundManager.PlayMenuSound(instanceID.Length > 0 ? EquipSound : UISoundManager.MenuAudio.AlienUnequip);
    }

    protected abstract UISoundManager.MenuAudio EquipSound { get; }

    /// <param name="instanceID">Empty to clear the slot.</param>
    protected abstract void Equip(int slotIndex, string instanceID);
}
