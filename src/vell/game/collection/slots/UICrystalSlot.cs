using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Profile;

namespace Vell.Game.Collection;

/// <summary>The place where a crystal's timer runs. It takes the crystal when the server has started the timer.</summary>
public sealed class UICrystalSlot(ISlot slot, InventoryUI inventoryUI, ProfileInterface profileInterface) : AbsUISlot(slot, inventoryUI)
{
    public override void SetElement(ILens<ISelectableElement>? element)
    {
        if (element == null)
        {
            profileInterface.UnSlotLoot(slot.SlotIndex);
            return;
        }
        string crystal = element.Data.InstanceID;
        Show(crystal);
        profileInterface.SlotLootBoxAndStartUnlocking(crystal);
    }
}

public sealed class UICrystalSlotFactory : Factory<ISlot, UICrystalSlot>;
