/*
 * Passes changes of the hero to the profile: the inherited SetElement calls Equip, with an empty
 * ID to clear the slot, then plays EquipSound only if a hero was put in.
 */
using Vell.Game.Profile;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>The slot for the hero in the team.</summary>
public sealed class UICharacterSlot(ISlot slot, InventoryUI inventoryUI, ProfileInterface profileInterface, UISoundManager uiSoundManager)
    : UITeamSlot(slot, inventoryUI, uiSoundManager)
{
    protected override UISoundManager.MenuAudio EquipSound => UISoundManager.MenuAudio.CharacterEquip;

    protected override void Equip(int slotIndex, string instanceID) => profileInterface.EquipCharacter(slotIndex, instanceID);
}

public sealed class UICharacterSlotFactory : Factory<ISlot, UICharacterSlot>;
