using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Collection;

/// <summary>Keeps an element of whatever the place holds.</summary>
public abstract class AbsUISlot : IUISlot
{
    readonly IItemSlot slot;
    readonly InventoryUI inventoryUI;
    MutableLens<ISelectableElement>? element;

    protected AbsUISlot(IItemSlot slot, InventoryUI inventoryUI)
    {
        (this.slot, this.inventoryUI) = (slot, inventoryUI);
        // First of all who listen, so that the others find the new element.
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

    /// <summary>Shows an item, whatever the place itself holds.</summary>
    protected void Show(string? instanceID)
    {
        LensUtilities.FlushLens(ref element);
        element = inventoryUI.GetWrappedItem(instanceID);
    }

    void UpdateElement() => Show(slot.SlottedItem);
}
