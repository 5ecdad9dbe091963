/*
 * Fills in what UITeamSlot.SetElement leaves open for aliens: Equip passes the instance ID, empty
 * to clear the slot, to the profile, and EquipSound is played only on filling.
 */
using Vell.Game.Profile;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>A slot for an alien in the team.</summary>
public sealed class UIAlienSlot(ISlot slot, InventoryUI inventoryUI, ProfileInterface profileInterface, UISoundManager uiSoundManager)
    : UITeamSlot(slot, inventoryUI, uiSoundManager)
{
    protected override UISoundManager.MenuAudio EquipSound => UISoundManager.MenuAudio.AlienEquip;

    protected override void Equip(int slotIndex, string instanceID) => profileInterface.EquipAlien(slotIndex, instanceID);
}

public sealed class UIAlienSlotFactory : Factory<ISlot, UIAlienSlot>;
