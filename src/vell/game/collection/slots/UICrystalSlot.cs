using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Profile;

namespace Vell.Game.Collection;

/// <summary>The slot in which a crystal's timer runs. It shows a new crystal at once, while the server still starts the timer.</summary>
public sealed class UICrystalSlot(ISlot slot, InventoryUI inventoryUI, ProfileInterface profileInterface) : AbsUISlot(slot, inventoryUI)
{
    public override void SetElement(ILens<ISelectableElement>? element)
    {
        if (element == null)
        {
            profileInterface.UnSlotLoot(slot.SlotIndex);
            return;
        }
        string instanceID = element.Data.InstanceID;
        Show(instanceID);
        profileInterface.SlotLootBoxAndStartUnlocking(instanceID);
    }
}

public sealed class UICrystalSlotFactory : Factory<ISlot, UICrystalSlot>;
