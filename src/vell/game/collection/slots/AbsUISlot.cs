using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>Base class of slots: provides the element for the item that the underlying slot holds.</summary>
public abstract class AbsUISlot : IUISlot
{
    readonly IItemSlot slot;
    readonly InventoryUI inventoryUI;
    MutableLens<ISelectableElement>? element;

    protected AbsUISlot(IItemSlot slot, InventoryUI inventoryUI)
    {
        (this.slot, this.inventoryUI) = (slot, inventoryUI);
        // Subscribes before anyone else, so that the other handlers find the new element.
        slot.SlotChanged += UpdateElement;
        UpdateElement();
    }

    public event Action SlotChanged
    {
        add => slot.SlotChanged += value;
        remove => slot.SlotChanged -= value;
    }

    public ILens<ISelectableElement>? Element => element;
    public IUISlot? NextSlot { get; private set; }
    public IUISlot? PreviousSlot { get; private set; }

    public void ConfigureSiblings(IUISlot? previousSlot, IUISlot? nextSlot) => (PreviousSlot, NextSlot) = (previousSlot, nextSlot);

    public abstract void SetElement(ILens<ISelectableElement>? element);

    public void Cleanup()
    {
        slot.SlotChanged -= UpdateElement;
        LensUtilities.FlushLens(ref element);
    }

    /// <summary>Shows an item, even if the underlying slot holds another one.</summary>
    protected void Show(string? instanceID)
    {
        LensUtilities.FlushLens(ref element);
        element = inventoryUI.GetWrappedItem(instanceID);
    }

    void UpdateElement() => Show(slot.SlottedItem);
}
